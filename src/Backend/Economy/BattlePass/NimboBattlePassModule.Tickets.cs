namespace Nimbo;

public sealed partial class NimboBattlePassModule
{
    public void GrantTicket(string battlePassID, string ticketID, Action<NimboGrantTicketResult>? result) =>
        FabBattlePass
            .GrantTicket(Profile.ProfileID, battlePassID, ticketID)
            .Report(result, (answer, r) =>
            {
                if (answer.Ticket is { } ticket)
                    OnTicketPurchased.Raise(ticket);
                r.BattlePassID = answer.BattlePassID;
                r.BattlePassInstanceID = answer.BattlePassInstanceID;
                r.TicketID = answer.TicketID;
                r.TicketCatalogID = answer.TicketCatalogID;
                r.Ticket = answer.Ticket;
            });

    public void PurchaseTicket(string battlePassID, string ticketID, Action<NimboPurchaseTicketResult>? result)
    {
        void Fail(NimboError? error) => result?.Invoke(new() { Error = error });

        // The player owns the ticket as soon as it's paid for. The second call only reports the purchase, so its failure is ignored.
        FindTicket(battlePassID, ticketID, Fail, (ticket, price) =>
            FabBattlePass
                .PurchaseTicket(ticket.GetCatalogID(), price.CurrencyID, price.CurrencyValue)
                .Send(
                    _ =>
                        FabBattlePass
                            .PostPurchaseValidation(Profile.ProfileID, battlePassID, ticketID)
                            .Send(
                                answer => Succeed(ticket, price, answer),
                                _ => Succeed(ticket, price, new() { BattlePassID = battlePassID, TicketID = ticketID })
                            ),
                    Fail
                )
        );

        void Succeed(BattlePassTicket ticket, NimboPrice price, FunctionPostPurchaseTicketResult report)
        {
            Get<NimboCurrencyModule>().ChangeRequest(price.CurrencyID);
            OnTicketPurchased.Raise(ticket);
            result?.Invoke(Bought(new NimboPurchaseTicketResult(), ticket, price, report));
        }
    }

    /// <summary>Always fails, even if the ticket is found, because <see cref="INimboInAppPurchase"/> is switched off.</summary>
    public void PurchaseTicketWithRealMoney(string battlePassID, string ticketID, Action<NimboPurchaseTicketWithRMResult>? result)
    {
        void Fail(NimboError? error) => result?.Invoke(new() { Error = error });

        FindTicket(battlePassID, ticketID, Fail, (ticket, price) =>
            InAppPurchase.PurchaseItem(ticket.GetCatalogID(), FabBattlePass.Catalog, purchase =>
            {
                if (!purchase.IsSuccess)
                {
                    Fail(purchase.Error);
                    return;
                }
                FabBattlePass
                    .PostPurchaseValidation(Profile.ProfileID, battlePassID, ticketID)
                    .Send(
                        answer =>
                        {
                            OnTicketPurchased.Raise(ticket);
                            result?.Invoke(
                                Bought(
                                    new NimboPurchaseTicketWithRMResult { TransactionID = purchase.TransactionID },
                                    ticket,
                                    price,
                                    answer
                                )
                            );
                        },
                        Fail
                    );
            })
        );
    }

    void FindTicket(string battlePassID, string ticketID, Action<NimboError> fail, Action<BattlePassTicket, NimboPrice> found) =>
        FabBattlePass
            .PrePurchaseValidation(Profile.ProfileID, battlePassID, ticketID)
            .Send(
                pass =>
                {
                    if (pass.GetPaidTickets().Find(one => one.ID == ticketID) is { Price: { } price } ticket)
                        found(ticket, price);
                    else
                        fail(
                            new()
                            {
                                NimboCode = ErrorCode.ITEM_NOT_FOUND,
                                Message = $"The pass \"{battlePassID}\" sells no ticket \"{ticketID}\".",
                            }
                        );
                },
                fail
            );

    static T Bought<T>(T result, BattlePassTicket ticket, NimboPrice price, FunctionPostPurchaseTicketResult answer)
        where T : NimboPurchaseTicketResult
    {
        result.IsSuccess = true;
        (result.BattlePassID, result.BattlePassInstanceID, result.TicketID) = (
            answer.BattlePassID,
            answer.BattlePassInstanceID,
            answer.TicketID
        );
        result.Ticket = ticket;
        result.TicketCatalogID = ticket.GetCatalogID();
        result.PriceCode = price.CurrencyID;
        result.PriceValue = price.CurrencyValue;
        return result;
    }
}
