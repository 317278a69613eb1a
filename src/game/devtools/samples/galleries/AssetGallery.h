#pragma once
#include "game/assets/addressables/AddressablesLabel.h"

namespace engine {
class Image;
}

namespace game::samples {

// Fills its object with a picture for each id of a label, asked for as a screen would: ./run --scene
// samples/gallery-assets
class AssetGallery : public engine::Component {
public:
    DESCRIBED(AssetGallery, label, ids, rounds)

private:
    void OnFirstFrame() override;
    engine::Task<> Show(std::string id, engine::Ref<engine::Image> image);

    AddressablesLabel label = AddressablesLabel::Avatars;  // that one stands for all sets of avatars
    std::string ids;                                       // with spaces between them
    float rounds = 0;                                      // the pictures' corners
};

}  // namespace game::samples
