namespace ZarnWorld;

/// <summary>What a piece of clothing is made of, and which pieces of the body it hides.</summary>
sealed record GarmentDesign(BodyPart Covers, params Sculpture[] Pieces);
