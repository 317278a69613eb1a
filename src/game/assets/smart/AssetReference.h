#pragma once
#include "engine/base/types/Type.h"

namespace game {

// An asset that a template names without having it loaded: "sounds/play/tap", or an address.
struct AssetReference {
    std::string key;
    static AssetReference FromText(std::string_view text) { return {std::string(text)}; }
    std::string ToText() const { return key; }
    DESCRIBED(AssetReference, key)
};

}  // namespace game
