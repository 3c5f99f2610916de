namespace Nimbo;

/// <summary>An answer that does some of its receiver's work while it is still off the main thread.</summary>
interface IPreparedAnswer
{
    void Prepare();
}
