#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

struct LoadingIconConfig;

// One icon of the song loading screen, with its label.
class LoadingIconView : public engine::Component {
public:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Entity> labelContainer;
    engine::Ref<engine::Label> label;

    static bool HasPicture(const LoadingIconConfig& config);  // in the sprite cache
    void Init(const LoadingIconConfig& config);               // changes nothing without its picture
    void ChangeLabel(const std::string& text) const;
    engine::Task<> LoadImg(std::string resource);
    DESCRIBED(LoadingIconView, icon, labelContainer, label)
};

}  // namespace game
