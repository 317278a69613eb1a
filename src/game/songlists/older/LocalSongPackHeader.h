#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class VisualState;

// The head of the player's imported songs: how many there are, and the way to more.
class LocalSongPackHeader : public ItemInSongList {
public:
    engine::Ref<engine::Label> songNumberText;
    engine::Ref<VisualState> expandVS;  // closed, open
    engine::Ref<VisualState> buttonVS;  // the first import is free; the others ask for a video
    engine::Delegate<void()> OnExpandChanged;

    void RefreshUI();
    void OnExpandClick();
    void OnImportBtnClicked();
    void OnWatchAdsClicked();
    DESCRIBED(LocalSongPackHeader, songNumberText, expandVS, buttonVS, OnExpandClick, OnImportBtnClicked,
              OnWatchAdsClicked)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    static bool CheckPermission();  // false when the game may not read files; then it opens the explanation
    MessageSubscriptions messages_;
};

}  // namespace game
