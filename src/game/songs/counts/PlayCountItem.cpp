#include "engine/ui/Label.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/counts/PlayCountSystem.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

// The label on a song card that shows how often its song was played, or how many play it now.
class PlayCountItem : public Component {
public:
    Ref<Label> _textPlayCount;
    Ref<Entity> _iconPlayCount;
    float _preDelay = 0.5f;  // seconds without a figure before a new one
    DESCRIBED(PlayCountItem, _textPlayCount, _iconPlayCount, _preDelay)

protected:
    void OnEnabled() override {
        if (!PlayCountSystem::IsEnabled()) return Owner().SetActive(false);
        songCard_ = Owner().GetAbove<SongCardUGUI>();
        if (!songCard_) {
            LogV2::LogWarning("[PlayCountItem] SongCardUGUI not found in parent for " + Owner().name);
            return Owner().SetActive(false);
        }
        _iconPlayCount->SetActive(!PlayCountSystem::UsesPlaying());
        songCard_->OnConfigModelSetupFinished = {this, &PlayCountItem::UpdatePlayCount};
        UpdatePlayCount();
        if (PlayCountSystem::UsesPlaying()) Start(KeepFresh());
    }
    void OnDisabled() override {
        if (songCard_) songCard_->OnConfigModelSetupFinished = {};
    }

private:
    void UpdatePlayCount() {
        waiting_.End();
        if (songCard_->ConfigSongModel()) waiting_ = Start(Show(songCard_->ConfigSongModel()->id));
    }
    Routine Show(int songId) {
        if (!PlayCountSystem::IsCacheLoaded()) {
            _textPlayCount->SetText("...");
            co_await Until(&PlayCountSystem::IsCacheLoaded);
        }
        _textPlayCount->SetText(PlayCountSystem::GetStringPlayCount(songId));
    }
    Routine KeepFresh() {
        for (;;) {
            co_await Seconds(PlayCountSystem::UpdateInterval);
            _textPlayCount->SetText(LocalizationData::Fill("songs.playing", {{"{0}", "--"}}));
            co_await Seconds(_preDelay);
            UpdatePlayCount();
        }
    }

    Ref<SongCardUGUI> songCard_;
    Started waiting_;
};

}  // namespace game
