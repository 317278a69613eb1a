#pragma once
#include "engine/scene/Component.h"

namespace game {

// Downloads a font with the signs of six languages that the game's own lacks, when the player speaks one of them.
class TMPFontAssetDownloader : public engine::Component {
public:
    static std::string& fontAsset();  // its family; empty until it has arrived
    static bool ShouldLoadFont();
    void LoadFont() const;
    DESCRIBED(TMPFontAssetDownloader, LoadFont)

private:
    void OnFirstFrame() override;
};

}  // namespace game
