#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class CollectionButtonView;

// The complete stickers of one volume, below its button.
class CollectionBookProgressBar : public engine::Component {
public:
    engine::Ref<CollectionButtonView> _buttonView;
    engine::Ref<engine::Label> _progressText;
    engine::Ref<engine::ProgressBar> _slider;
    DESCRIBED(CollectionBookProgressBar, _buttonView, _progressText, _slider)

private:
    void OnEnabled() override { Start(Show()); }
    engine::Routine Show();
};

}  // namespace game
