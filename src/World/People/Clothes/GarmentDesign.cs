namespace ZarnWorld;

/// <summary>The shapes of a piece of clothing, and the parts of the body that it hides.</summary>
sealed record GarmentDesign(BodyPart Covers, params Sculpture[] Pieces);
