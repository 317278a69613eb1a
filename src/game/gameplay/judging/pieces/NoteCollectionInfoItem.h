#pragma once
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace game {

// Says how many notes a round has brought, counting up to it.
class NoteCollectionInfoItem : public engine::Component {
public:
    engine::Ref<engine::Image> _bgImage;
    engine::Ref<engine::Label> _numberText;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    void PlayShowEffect(int number);
    DESCRIBED(NoteCollectionInfoItem, _bgImage, _numberText, _canvasGroup)

private:
    engine::Routine Show(int number);
    engine::Routine ShowNumberEffect(int number, float duration);
};

}  // namespace game
