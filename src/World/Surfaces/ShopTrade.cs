namespace ZarnWorld;

/// <summary>What a shop sells, shown by its windows and its sign.</summary>
enum ShopTrade
{
    Clothes,
    Bicycles,
    Books,
    Lamps,
    Cafe,
    Bakery,
    Flowers,
    Bank,
    Barber,
    Pharmacy,
    Toys,
    Music,
}
