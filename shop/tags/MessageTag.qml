import Mivo.Shop

// A card's text. It lies on its card, and one line of it is as high as the card's `messageScale`.
NameTag {
    isBillboard: false
    hasPlate: false
    unit: 100 / 64
}
