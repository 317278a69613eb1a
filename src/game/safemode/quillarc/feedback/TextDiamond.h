/*
 * Declares a label's link to the stored diamonds; it keeps no number itself, so each update reads
 * the current one.
 */
#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}

namespace game::quillarc {

// The counter of diamonds.
class TextDiamond final : public engine::Component {
public:
    engine::Ref<engine::Label> text;
    void UpdateDiamond() const;
    DESCRIBED(TextDiamond, text, UpdateDiamond)

private:
    void OnEnabled() override;
};

}  // namespace game::quillarc
