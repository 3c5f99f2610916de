namespace ZarnWorld;

enum Wave
{
    Sine,
    Triangle,
    Saw,
    Square,
}
