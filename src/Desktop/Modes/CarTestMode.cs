using ZarnContent;
using ZarnWorld;
using ZarnTrials;

namespace ZarnDesktop;

/// <summary>Drives a car through its paces and prints what it can do as one JSON object.</summary>
sealed class CarTestMode(string car) : IMode
{
    public int Run(Launch launch)
    {
        if (car == "list")
        {
            foreach (var design in CarDesigns.All) Console.WriteLine(design.Id);
            return ExitCodes.Success;
        }
        if (CarDesigns.Find(car) is not { } found)
        {
            Console.Error.WriteLine($"There is no car \"{car}\". --cartest list names them.");
            return ExitCodes.WrongUse;
        }
        launch.IsHeadless = true;
        return Session.Run(launch, isStepped: true, session =>
        {
            Console.WriteLine(CarTest.Run(session.Game, found).ToJsonString());
            return ExitCodes.Success;
        });
    }
}
