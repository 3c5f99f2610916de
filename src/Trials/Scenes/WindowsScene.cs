/*
 * Sets up a camera and a canvas, signs in by device, and only then builds the tabbed windows.
 * Build leaves an Entry component in the scene; its OnStart logs in, and a successful answer calls
 * ShowWindows. There, each tab gets a listener that shows or hides one page. Two tabs share the
 * tasks window and differ only in the pool that they give it.
 */
using Nimbo;
using Nimbo.UI;

namespace ZarnTrials;

/// <summary>Windows that show the signed-in player's data from the backend: calendar, tasks, avatars and money.</summary>
static class WindowsScene
{
    public static readonly SceneDefinition Definition = new("windows", Build);

    static void Build()
    {
        GameManagers.PlaceSettings(); // includes the language
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>(c =>
            (c.Background, c.BackgroundColor) = (CameraBackground.Color, Palette.BackLow)
        );
        var canvas = Kit.Canvas("Interface");
        canvas.SceneObject.AddComponent<CanvasRoot>();
        Kit.Cover(canvas, "Windows");
        new SceneObject("Signing in").AddComponent<Entry>(e => e.Canvas = canvas);
    }

    sealed class Entry : Component
    {
        [Authored]
        public Canvas Canvas = null!;

        protected override void OnStart() =>
            NimboModule
                .Get<NimboAuthModule>()
                .LoginWithDevice(answer =>
                {
                    // After a failed login, the canvas keeps its cover and no tabs or pages are
                    // built.
                    if (answer.IsSuccess)
                        ShowWindows();
                });

        void ShowWindows()
        {
            UIView.ShowWindow(NimboScriptable.Get<CurrencyPrefabs>().CurrencyPanel);
            var tabs = Kit.Tabs(Canvas, "Calendar", "Daily tasks", "Weekly tasks", "Pictures");
            ((RectTransform)tabs[0].Transform.Parent!).Sized(1200f, 68f).At(0f, 1f, Sizes.Edge, -18f);
            var pane = Kit.Glass(Canvas, "Pane").Filling(Sizes.Edge, Sizes.Edge, 500f, Sizes.TopBarHeight);
            var calendar = CalendarWindow.Add(Page("Calendar page"));
            var tasks = ProfileTasksWindow.Add(Page("Tasks page"));
            var avatars = AvatarWindow.Add(Page("Avatars page"));
            tabs[0].OnValueChanged.AddListener(on => Show(calendar, on));
            tabs[1].OnValueChanged.AddListener(on => ShowTasks("dailytasks", on));
            tabs[2].OnValueChanged.AddListener(on => ShowTasks(ProfileTasksWindow.WeeklyPool, on));
            tabs[3].OnValueChanged.AddListener(on => Show(avatars, on));
            // The calendar stays active because it belongs to the first tab. The other two pages
            // must be hidden by hand, as no listener has run yet.
            foreach (var window in (Component[])[tasks, avatars])
                Show(window, false);
            // For the same reason, the first view of the calendar needs its own call to Init.
            calendar.Init();

            RectTransform Page(string name) => Kit.Area(pane, name).FillingAll(24f);

            void ShowTasks(string pool, bool on)
            {
                Show(tasks, on);
                if (on)
                    tasks.SetTasksPoolID(pool);
            }

            void Show(Component window, bool on)
            {
                // Activation comes first, so that Init runs on an active window. The calendar is
                // initialized again each time its tab is chosen.
                window.SceneObject.SetActive(on);
                if (on && window == calendar)
                    calendar.Init();
            }
        }
    }
}
