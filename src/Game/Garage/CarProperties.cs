namespace ZarnStudios;

/// <summary>What a car object is and where it stands in a race.</summary>
public partial class CarProperties : Component
{
    public CarData carData = new();

    public partial class CarData
    {
        /// <summary>"car" and its number.</summary>
        public string itemID = "";
    }
}
