namespace Nimbo;

/// <summary>A response that prepares its data while still off the main thread.</summary>
interface IPreparedAnswer
{
    void Prepare();
}
