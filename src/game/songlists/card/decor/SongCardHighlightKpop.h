#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

class CellView;

// A frame around the open card, in the K-pop look.
class SongCardHighlightKpop : public engine::Component {
public:
    engine::Ref<CellView> songCardUGui;
    engine::Ref<engine::Image> uiHighlightKpop;
    DESCRIBED(SongCardHighlightKpop, songCardUGui, uiHighlightKpop)

private:
    void OnCreated() override;
};

}  // namespace game
