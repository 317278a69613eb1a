#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Entity.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

// The first row of the home list (templates/home/ListHeader): a column of whatever features put there. The list
// gives it as much room as those that are shown need.
class HomeListHeader : public CellView {
    DESCRIBED(HomeListHeader)
    void OnLateFrame() override;
};

// Beside a scroll view: shows a button that leads to the top when the player, far down, turns back.
class BackToTopController : public engine::Component, public engine::IBeginDrag, public engine::IEndDrag {
public:
    engine::Ref<engine::ScrollView> scrollRect;
    engine::Ref<engine::Entity> backToTopButton;
    float scrollToTopDuration = 0.5f;

    void OnBackToTop();
    DESCRIBED(BackToTopController, scrollRect, backToTopButton, scrollToTopDuration, OnBackToTop)

private:
    void OnFirstFrame() override;
    void OnBeginDrag(const engine::PointerEvent&) override { beginDragPosition = Down(); }
    void OnEndDrag(const engine::PointerEvent&) override;
    float Down() const;  // 0 at the top, 1 at the end
    float beginDragPosition = 0;
};

// These two lead to the discovery tab.
class MenuSearchItem : public engine::Component {
public:
    void OnSearchClick() const;
    DESCRIBED(MenuSearchItem, OnSearchClick)
};

class MoreSongUGUI : public engine::Component {
public:
    void OnClickMoreSong() const;
    DESCRIBED(MoreSongUGUI, OnClickMoreSong)
};

// The colours of song labels, from the configuration's "rock:#FF0000". Read once a run; of two, the later counts.
struct LabelConfig {
    static engine::Color GetLabelColor(const std::string& label);
};

}  // namespace game
