namespace ZarnWorld;

/// <summary>What a shop lives by: its windows show it, and its sign.</summary>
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
    Chemist,
    Toys,
    Music,
}
