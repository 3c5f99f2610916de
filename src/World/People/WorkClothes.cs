namespace ZarnWorld;

/// <summary>People in work clothes. The same number always gives the same person.</summary>
public static class WorkClothes
{
    public static DriverLook BankClerk(int number)
    {
        var person = DriverLook.Stranger(number);
        return Dress(person, person.Clothes[0], "dress_6", "pant_5", "shoe_5");
    }

    public static DriverLook Mechanic(int number)
    {
        var person = DriverLook.Stranger(number);
        // Only short or tied hair fits under a cap.
        return Dress(person, person.IsWoman ? "hair_3_f" : "hair_2_m", "dress_7", "pant_6", "shoe_5", "ear_4");
    }

    static DriverLook Dress(DriverLook person, string hair, params string[] clothes) =>
        person with
        {
            Clothes = [hair, .. clothes.Select(piece => piece + (person.IsWoman ? "_f" : "_m"))],
        };
}
