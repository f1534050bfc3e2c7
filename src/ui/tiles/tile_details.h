#pragma once
class UITemplateCard;

// A page that shows everything about what a tile stands for. Pages take it as a second base; a long press on the tile
// finds it on the page that the configuration names.
class TileDetails {
public:
    virtual ~TileDetails() = default;
    // The page is still hidden; it shows itself.
    virtual void ShowDetails(UITemplateCard& tile) = 0;
};
