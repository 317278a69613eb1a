#include "engine/base/math/Random.h"
#include "engine/ui/widgets/Button.h"
#include "game/config/ConfigManager.h"
#include "game/liveops/notes/NoteCollectionJar.h"
#include "game/liveops/notes/NoteCollectionService.h"
#include "game/player/GlobalService.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

namespace game {

// The jar from near, and a song to fill it with.
class NoteCollectionPopup : public SVView {
public:
    engine::Ref<NoteCollectionJar> _jar;
    engine::Ref<engine::Button> _button, _closeButton;

    void OnSet(const engine::Any&) override {
        const NoteCollectionService* service = NoteCollectionService::Find();
        if (!service) return;
        const int progress = service->GetCurrentProgressCount();
        _jar->ShowPrize(service->GetCurrentMileStone());
        _jar->ShowNumber(progress, service->GetCurrentMileStone());
        _jar->Show(static_cast<float>(progress), service->GetCurrentMileStone());
    }
    void OnKeyBack() override { CloseByPlayer(); }
    DESCRIBED(NoteCollectionPopup, _jar, _button, _closeButton)

private:
    void OnCreated() override {
        SVView::OnCreated();
        _button->clicked += {this, &NoteCollectionPopup::PlaySong};
        _closeButton->clicked += {this, &NoteCollectionPopup::CloseByPlayer};
    }
    void CloseByPlayer() {
        if (isClosing) return;
        if (const auto* service = NoteCollectionService::Find()) service->Analytic().LogCloseFeaturePopup();
        SV_Root::Instance().Close();
    }
    void PlaySong() {
        if (isClosing) return;
        SV_Root::Instance().Close();
        if (const SongPtr song = SongToPlay()) StartPlay(song, {.from = "note_collection_popup"});
        if (const auto* service = NoteCollectionService::Find()) service->Analytic().LogPlaySongInFeaturePopup();
    }

    // Of the songs that are open the one whose turn it is.
    static SongPtr SongToPlay() {
        const auto table = ConfigManager::Instance().configSongData();
        const SongList songs = table ? table->GetAllSong() : SongList();
        SongList open = songs;
        std::erase_if(open, [](const SongPtr& song) { return !song || !SongUtilities::IsSongUnlock(*song); });
        if (!open.empty()) return FirstInReach(InPlayOrder(open));
        if (const SongPtr current = GlobalService::Instance().CurrentSongPlay()) return current;
        SongList first = songs;
        std::erase_if(first, [](const SongPtr& song) { return !song || song->levelUnlock != 1; });
        return first.empty() ? nullptr : first[engine::TheRandom().Int(0, static_cast<int>(first.size()))];
    }
};

}  // namespace game
