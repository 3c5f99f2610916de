namespace ZarnServices;

public enum AdvertOutcome
{
    Watched,
    ClosedEarly,
    FailsToLoad,
    FailsToShow,
}
