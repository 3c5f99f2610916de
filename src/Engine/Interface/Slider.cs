namespace ZarnEngine;

public sealed class Slider : Selectable
{
    float value;
    public float MinValue { get; set; }
    public float MaxValue { get; set; } = 1f;
    public bool WholeNumbers { get; set; }
    public float Value { get => value; set { if (this.value == value) return; this.value = value; OnValueChanged.Invoke(value); } }
    public RectTransform? FillRect { get; set; }
    public RectTransform? HandleRect { get; set; }
    public Signal<float> OnValueChanged { get; } = new();
    public void SetSilently(float newValue) => value = newValue;
}
