using System.Globalization;
using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>
/// Purchases without a payment service: everything is free, but only if the settings allow test purchases. Otherwise, initialization fails
/// and nothing is for sale.
/// </summary>
public sealed class LocalPurchases : IInAppPurchases
{
    readonly Game game;
    readonly Queue<Action> answers = new();
    readonly List<PaidProduct> unconfirmed = [];

    /// <summary>Purchases to report as soon as somebody listens. Each initialization adds the unconfirmed ones again.</summary>
    readonly Queue<PaidProduct> unreported = new();

    public LocalPurchases(Game game)
    {
        this.game = game;
        game.ServicesDue += Run;
    }

    public IReadOnlyDictionary<string, string>? Prices { get; private set; }

    public event Action? Initialized;
    public event Action<string>? InitializationFailed;
    public event Action<PaidProduct>? Paid;
    public event Action<string>? Failed;

    public void Initialize(IReadOnlyList<string> consumables) =>
        answers.Enqueue(() =>
        {
            // An account service on another machine doesn't know about this machine's test purchases, so it couldn't deliver them.
            if (!game.Outside.Settings.TestPurchases || PlayFabSettings.Transport is RemoteBackend)
            {
                InitializationFailed?.Invoke("PurchasingUnavailable");
                return;
            }
            Prices = consumables.ToDictionary(static id => id, PriceOf);
            foreach (var purchase in unconfirmed)
                if (!unreported.Contains(purchase))
                    unreported.Enqueue(purchase);
            Initialized?.Invoke();
        });

    public void Buy(string product) =>
        answers.Enqueue(() =>
        {
            if (Prices?.ContainsKey(product) != true)
            {
                Failed?.Invoke(product);
                return;
            }
            var purchase = new PaidProduct(product, Guid.NewGuid().ToString("N"), ReceiptOf(product));
            unconfirmed.Add(purchase);
            unreported.Enqueue(purchase);
        });

    public bool IsGenuine(PaidProduct purchase) => purchase.Receipt == ReceiptOf(purchase.Product);

    public void Confirm(PaidProduct purchase) => unconfirmed.Remove(purchase);

    static string ReceiptOf(string product) => "free " + product;

    /// <summary>The last part of a product's ID is its price, rounded up: "zarn_cash_5" costs 4.99.</summary>
    static string PriceOf(string product) =>
        int.TryParse(product.Split('_')[^1], out var price) ? string.Create(CultureInfo.InvariantCulture, $"${price - 0.01m}") : "–";

    void Run()
    {
        for (var count = answers.Count; count > 0; count--)
            answers.Dequeue()();
        while (Paid is { } tell && !game.IsQuitRequested && unreported.TryDequeue(out var purchase))
            tell(purchase);
    }
}
