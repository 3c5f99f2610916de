using ZarnContent;
using ZarnEngine;
using ZarnWindow;

// Opens a scene and saves its picture: SCENE FILE.png [FRAMES]
Log.Written += entry => Console.Error.WriteLine($"{entry.Level}: {entry.Text}");
using var game = new Game(new GameOptions { DataFolder = Path.Combine(Path.GetTempPath(), "zarn-look"), IsStepped = true });
AllScenes.Register(game);
using var window = new GameWindow(game, new WindowOptions());
game.Scenes.Load(args[0]);
for (var frame = args.Length > 2 ? int.Parse(args[2]) : 5; frame > 0 && !window.IsCloseRequested; frame--)
{
    window.ReadDevices(ignoreDevices: true);
    game.Frame(1f / 60f);
    window.Draw();
    game.EndFrame();
}
window.SavePicture(args[1]);
