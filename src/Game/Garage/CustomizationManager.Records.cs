namespace ZarnStudios;

public sealed partial class CustomizationManager
{
    public enum CustomizationColorType
    {
        bodyColor = 0,
        rimColor = 1,
        windowColor = 2,
    }

    /// <summary>One color choice of a car.</summary>
    public sealed class CarCustomizationData
    {
        public Color cusBodyColorData;
        public string cusBodyColorString = "";
        public int cusBodyColorPrice;
        public bool cusBodyColorLocked;
        public bool cusBodyColorSelected;
        public Color cusRimColorData;
        public string cusRimColorString = "";
        public int cusRimColorPrice;
        public bool cusRimColorLocked;
        public bool cusRimColorSelected;
        public Color cusWindowColorData;
        public string cusWindowColorString = "";
        public int cusWindowColorPrice;
        public bool cusWindowColorLocked;
        public bool cusWindowColorSelected;
    }
}
