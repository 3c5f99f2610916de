namespace Nimbo;

/// <summary>
/// Fetches data again that may have changed on the service, and retries until that succeeds. Not a component's routine, because fetching
/// must continue after the scene has ended.
/// </summary>
sealed class Refetcher
{
    const float FirstRetrySeconds = 1f;
    const float MaxRetrySeconds = 16f;

    readonly Action<Action<bool>> fetch;
    bool isFetching;
    float nextFetch;
    float retrySeconds = FirstRetrySeconds;

    /// <param name="fetch">Fetches the data, and passes on whether that has succeeded.</param>
    public Refetcher(Action<Action<bool>> fetch)
    {
        this.fetch = fetch;
        Game.Current.ServicesDue += FetchIfOutdated;
    }

    /// <summary>Whether the data may have changed since the latest fetch began.</summary>
    public bool IsOutdated { get; private set; }

    public void Start()
    {
        IsOutdated = true;
        FetchIfOutdated();
    }

    /// <summary>Forgets that the data is outdated, for example because the player has signed out.</summary>
    public void Stop()
    {
        IsOutdated = false;
        nextFetch = 0f;
        retrySeconds = FirstRetrySeconds;
    }

    /// <summary>Called once per frame, and after each change.</summary>
    void FetchIfOutdated()
    {
        if (!IsOutdated || isFetching || Time.UnscaledNow < nextFetch || !PlayFabClientAPI.IsClientLoggedIn())
            return;
        isFetching = true;
        IsOutdated = false;
        fetch(isSuccess =>
        {
            isFetching = false;
            if (isSuccess)
            {
                retrySeconds = FirstRetrySeconds;
                return;
            }
            IsOutdated = true;
            nextFetch = Time.UnscaledNow + retrySeconds;
            retrySeconds = MathF.Min(retrySeconds * 2f, MaxRetrySeconds);
        });
    }
}
