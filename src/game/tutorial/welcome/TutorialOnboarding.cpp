#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Screen.h"
#include "engine/sound/Clip.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/remote/PlaySettings.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/card/TutorialSongCardUGUI.h"
#include "game/tutorial/welcome/WayToPlay.h"

namespace game {

using namespace engine;

// Four genres, and the songs to begin with, whose previews play in turn.
class TutorialOnboarding : public Component {
public:
    std::vector<std::string> GenreMapping{"Hiphop / Rap", "EDM / Dance", "Rock", "Pop"};
    std::vector<std::string> genreNames{"hiphop/rap", "dance/edm", "rock", "pop"};  // for analytics
    std::vector<Ref<Entity>> chosenMarks;                                           // by genre
    Ref<ScrollView> scrollRect;
    Ref<Entity> cardPrefab;
    int mostSongs = 8;

    void ButtonTheme_OnClick(int id) {
        const auto genre = static_cast<std::size_t>(id);
        AnalyticsHelper::LogNormalAnalytic("genre_click", "genre_name", genreNames.at(genre));
        for (std::size_t i = 0; i < chosenMarks.size(); ++i) chosenMarks[i]->SetActive(i == genre);
        AudioEffectManager::Instance().ResetIntro();
        SongList left = WayToPlay::Songs(WayToPlay::Flow().newSong1m), shuffled;
        std::erase_if(left, [&](const SongPtr& song) {
            return song->SongGenres().empty() || !SameInAnyCase(song->SongGenres().front(), GenreMapping.at(genre));
        });
        while (!left.empty()) {
            const auto drawn = left.begin() + TheRandom().Int(0, static_cast<int>(left.size()));
            shuffled.push_back(*drawn);
            left.erase(drawn);
        }
        ShowSongList(std::move(shuffled));
    }
    DESCRIBED(TutorialOnboarding, GenreMapping, genreNames, chosenMarks, scrollRect, cardPrefab, mostSongs,
              ButtonTheme_OnClick)

private:
    void OnFirstFrame() override {
        ShowSongList(WayToPlay::Songs(true));
        const Vec2 screen = TheScreen().Size();
        if (screen.x / screen.y > 0.7f) scrollRect->Owner().SetLocalScale({1, 0.94f, 1});  // a tablet
        if (DeviceUtils::HasInternet() && WayToPlay::Flow().genreSelect)
            AudioEffectManager::Instance().PlaySoundIntro();
    }
    void ShowSongList(SongList songs) {
        way_.Log("FN Start Onboarding");
        way_.Log("FN End Onboarding");
        GlobalService::Instance().CurrentSongPlayType = "tutorial";
        songs.resize(std::min(songs.size(), static_cast<std::size_t>(mostSongs)));
        Entity& cards = scrollRect->Content()->Owner();
        for (Entity* card : cards.Children()) Destroy(*card);
        for (const SongPtr& song : songs) {
            auto& card = *Copy(*cardPrefab, &cards).Get<TutorialSongCardUGUI>();
            card.SetConfigSongModel(song);
            card.OnPlayClick += {this, &TutorialOnboarding::PlaySong};
            card.OnPlayPreview += {this, &TutorialOnboarding::StopCycle};
            card.OnPausePreview += {this, &TutorialOnboarding::StopCycle};
        }
        scrollRect->GlideTo(Vec2(0), 0.2);
        StopCycle();
        if (!songs.empty()) autoPlayPreview_ = Start(PlayPreview(std::move(songs)));
    }
    Routine PlayPreview(SongList songs) {
        constexpr float kAfterFailure = 1;  // seconds
        for (std::size_t at = 0;; at = (at + 1) % songs.size()) {
            PlaySongPreviewManager::Instance().StopPreview();
            const auto length = std::make_shared<float>(-1);
            const auto play = [length](const SongPtr&, Ref<Clip> clip) {
                MessageBus::Announce({MessageBusType::OnPlayPreview, {}});
                AudioEffectManager::Instance().PlayPreviewSong(clip, 1);
                *length = static_cast<float>(clip->Length());
            };
            PlaySongPreviewManager::Instance().PlayPreview(songs[at], {*this, play},
                                                           [length](const SongPtr&) { *length = kAfterFailure; });
            co_await Until([&] { return *length >= 0; });
            co_await Seconds(*length);
        }
    }
    void StopCycle() { autoPlayPreview_.End(); }
    void PlaySong() {  // the card starts it
        StopCycle();
        way_.Press(*this, [this] { way_.Arrive(); });
    }

    WayToPlay way_{"onboarding", WayToPlay::Reports::NewPlayers};
    Started autoPlayPreview_;
};

}  // namespace game
