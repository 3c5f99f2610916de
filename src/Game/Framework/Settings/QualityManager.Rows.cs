namespace ZarnStudios;

public sealed partial class QualityManager
{
    /// <summary>A saved number and the name that the settings page shows for it.</summary>
    public sealed class QualityClass
    {
        public int qualityInt;
        public SettingsPanel.QualityEnum currentQuality;
    }

    /// <inheritdoc cref="QualityClass"/>
    public sealed class SteeringClass
    {
        public int steeringInt;
        public SettingsPanel.SteeringEnum currentSteering;
    }

    /// <inheritdoc cref="QualityClass"/>
    public sealed class LangClass
    {
        public int langInt;
        public Language currentLang = Language.All[0];
    }

    /// <summary>Creates a row for every value that can be saved.</summary>
    public void FillRows()
    {
        cQualityClassArray =
        [
            .. Enum.GetValues<SettingsPanel.QualityEnum>().Select(q => new QualityClass { qualityInt = (int)q, currentQuality = q }),
        ];
        cSteeringClassArray =
        [
            .. Enum.GetValues<SettingsPanel.SteeringEnum>().Select(s => new SteeringClass { steeringInt = (int)s, currentSteering = s }),
        ];
        cLangClassArray = [.. Language.All.Select((language, number) => new LangClass { langInt = number, currentLang = language })];
    }
}
