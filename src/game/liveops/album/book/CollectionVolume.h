#pragma once
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "game/assets/smart/AssetReferenceExtensions.h"

namespace game {

// The picture of a volume, in the light of its set.
class CollectionVolume : public engine::Component {
public:
    engine::Ref<engine::Image> _cover;
    std::map<std::string, AssetReference> _covers;
    std::map<std::string, engine::Color> _colors;
    std::vector<engine::Ref<engine::Graphic>> _lights;

    void Show(const std::string& setId) {
        const auto color = _colors.find(setId);
        for (const auto& light : _lights) {
            if (color != _colors.end()) light->color = color->second.WithAlpha(light->color.a);
        }
        if (const auto cover = _covers.find(setId); cover != _covers.end()) StartStep(Load(cover->second));
    }
    DESCRIBED(CollectionVolume, _cover, _covers, _colors, _lights)

private:
    engine::Routine Load(AssetReference cover) {
        _cover->sprite = co_await AssetReferenceExtensions::SmartLoad<engine::Sprite>(cover);
    }
};

}  // namespace game
