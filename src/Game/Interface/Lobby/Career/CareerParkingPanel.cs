using System.Globalization;
using Nimbo;

namespace ZarnStudios;

/// <summary>The list of parking stages. Completing a stage unlocks the next.</summary>
public sealed class CareerParkingPanel : CardPage
{
    [Runtime]
    public List<CareerParkingButton> parkButtonPrefabList = [];

    /// <summary>Index of the highest unlocked stage.</summary>
    [Runtime]
    public int _parkId;

    protected override async Task<bool> FillCards()
    {
        parkButtonPrefabList.Clear();
        var unlocked = await this.Ask<string?>(done => TitleDataManager.Instance!.GetUnlockedPark(done));
        Log.Detail("Park ID: " + unlocked);
        if (unlocked is null)
            return false;
        // If nothing is stored yet, only the first stage is unlocked.
        if (int.TryParse(unlocked, CultureInfo.InvariantCulture, out var level))
            _parkId = level;
        var levels = ParkModeManager.Instance.Alive()?.parkClass ?? [];
        for (var i = 0; i < levels.Length; i++)
        {
            var card = CareerParkingButton.Add(root, i, levels[i].parkobject!, isLocked: i > _parkId);
            var index = i;
            card.Card.Button.OnClick.AddListener(() => Select(index));
            parkButtonPrefabList.Add(card);
        }
        if (levels.Length > 0)
            Select(0);
        return true;
    }

    void Select(int index)
    {
        if (ParkModeManager.Instance)
            ParkModeManager.Instance.parkIndex = index;
        for (var i = 0; i < parkButtonPrefabList.Count; i++)
            parkButtonPrefabList[i].Card.IsSelected = i == index;
    }

    protected override void Enter()
    {
        if (parkButtonPrefabList.Count == 0)
            return;
        Events.UILobby.CareerStoryParkingEnter.Call();
    }

    public static CareerParkingPanel Add(Component canvas) => Add<CareerParkingPanel>(canvas, "Career parking", "PARK", cardHeight: 290f);
}
