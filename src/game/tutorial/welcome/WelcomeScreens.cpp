// The screens that stand between a first start and the first song, where a configuration asks for one.
#include "engine/base/math/Random.h"
#include "engine/base/text/Text.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Sequence.h"
#include "engine/sound/Clip.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/ads/AdsHelperV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSController.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/remote/PlaySettings.h"
#include "game/home/SmoothSwichScene.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/SyncLocalData.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/StoragePermission.h"
#include "game/songlists/card/TutorialSongCardUGUI.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"

namespace game {

using namespace engine;

namespace {

TutorialFlowConfig Flow() {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    return flow ? *flow : TutorialFlowConfig();
}

// The songs to learn with are the ordinary ones where the build has no list of them.
SongList Songs(bool toLearnWith) {
    const ConfigManager& tables = ConfigManager::Instance();
    if (toLearnWith && tables.configTutorialSongData && !tables.configTutorialSongData->isEmpty())
        return tables.configTutorialSongData->records;
    return tables.configSongData() ? tables.configSongData()->records : SongList();
}

SongPtr FirstSong(bool toLearnWith = false) {
    const SongList songs = Songs(toLearnWith);
    return songs.empty() ? nullptr : songs.front();
}

// The way from a press on "play" to the song, and its steps in the funnel of new players.
class WayToPlay {
public:
    enum class Reports : bool { NewPlayers, Everybody };
    WayToPlay(const char* from, Reports reports) : from_(from), reports_(reports) {}

    void Log(const char* step) const {
        if (reports_ == Reports::Everybody || GlobalService::IsNewUser())
            AnalyticsHelper::LogNormalAnalytic(step, "from", from_);
    }
    // Only the first press counts.
    void Press(const Component& owner, std::function<void()> play) {
        if (!std::exchange(canPlay_, false)) return;
        Log("FN Tutorial Play Click");
        const auto isPermitted = std::make_shared<bool>(false);
        AfterStoragePermission({owner, [=, this] {
                                    *isPermitted = true;
                                    Log("FN Permission End");
                                    AnalyticsHelper::LogOnBoarding("Play Song");
                                    ThePreferences().SetInt(" onboading", 1);
                                    ThePreferences().Save();
                                    play();
                                }});
        if (!*isPermitted) Log("FN Permission Start");
    }
    void Arrive() const {
        GlobalService::Instance().onBoardingStep = true;
        Log("FN Tutorial Call Move GP");
    }

private:
    const char* from_;
    Reports reports_;
    bool canPlay_ = true;
};

void Open(const SongPtr& song, std::string theme = "") {
    StartPlay(song, {.theme = std::move(theme), .transition = PlayTransition::None});
}

void Welcome() {
    AnalyticsHelper::LogOnBoarding("Wellcome Scene");
    SmoothSwichScene::Instance().Show(false, 0.2f);
}

}  // namespace

// Leads the scene of the genres; its own button plays the first song of all.
class OnBoardingUGUI : public SSController {
public:
    void OnEnableFS() override {
        GlobalService& session = GlobalService::Instance();
        session.detailedSongLocation = session.GetDetailSongLoc(0, "tutorial");
        Welcome();
        AdsHelperV2::HideBanner(true);
    }
    void OnKeyBack() override { SceneManager::QuitGame(); }
    void PlaySong() {
        const SongPtr song = FirstSong(Flow().newSong1m && !PlayerDataService::Instance().IsTutorialDone());
        if (song) way_.Press(*this, [this, song] { PlaySongActive(song); });
    }
    void LogClickPlayBtn() const { AnalyticsHelper::LogNormalAnalytic("Tutorial_btn_play"); }
    void LogClickOutPlayBtn() const { AnalyticsHelper::LogNormalAnalytic("Tutorial_out_play"); }
    DESCRIBED(OnBoardingUGUI, PlaySong, LogClickPlayBtn, LogClickOutPlayBtn)

private:
    void PlaySongActive(const SongPtr& song) const {
        GlobalService::Instance().CurrentSongPlayType = "tutorial";
        Open(song);
        way_.Arrive();
        AnalyticsHelper::LogSongStartUnique(true, *song);
        AnalyticsHelper::LogSongClick(*song, "normal");
        PlayerDataService& player = PlayerDataService::Instance();
        const SongPtr known = CatalogueSong(song->id);
        player.GetPlayerData().SyncLocalData().songFirstPlayed =
            known ? std::vector{known->zrmID} : std::vector<std::string>();
        player.ForceSave(true);
    }
    WayToPlay way_{"onboarding", WayToPlay::Reports::NewPlayers};
};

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
        SongList left = Songs(Flow().newSong1m), shuffled;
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
        ShowSongList(Songs(true));
        const Vec2 screen = TheScreen().Size();
        if (screen.x / screen.y > 0.7f) scrollRect->Owner().SetLocalScale({1, 0.94f, 1});  // a tablet
        if (DeviceUtils::HasInternet() && Flow().genreSelect) AudioEffectManager::Instance().PlaySoundIntro();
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

// A greeting with the first song's name, and a button that plays it.
class OnBoarding : public SSController {
public:
    Ref<Label> lbNameSong;
    Ref<CanvasGroup> helloAlpha, pcAlpha, wcAlpha, decorAlpha;  // in the order they come

    void OnEnableFS() override {
        Welcome();
        if (const SongPtr song = FirstSong()) lbNameSong->text = TitleOf(*song);
    }
    void OnKeyBack() override { SceneManager::QuitGame(); }
    void AbOp0() const {  // the greeting, step by step
        constexpr double kFade = 0.4;
        for (const auto& part : {helloAlpha, pcAlpha, wcAlpha, decorAlpha}) part->alpha = 0;
        Sequence line;
        line.Insert(1, FadeTo(*helloAlpha, 1, kFade)).Insert(2.5, FadeTo(*helloAlpha, 0, kFade));
        line.Insert(4.5, FadeTo(*pcAlpha, 1, kFade)).Insert(7.5, FadeTo(*pcAlpha, 0, kFade));
        line.Insert(7.5, FadeTo(*wcAlpha, 1, kFade)).Insert(9.5, FadeTo(*decorAlpha, 1, kFade)).SetTarget(*this);
    }
    void PlaySong() {
        const SongPtr song = FirstSong();
        if (!song) return;
        way_.Press(*this, [this, song] {
            Open(song);
            way_.Arrive();
        });
    }
    DESCRIBED(OnBoarding, lbNameSong, helloAlpha, pcAlpha, wcAlpha, decorAlpha, AbOp0, PlaySong)

private:
    WayToPlay way_{"onboarding", WayToPlay::Reports::Everybody};
};

// After six seconds, a touch on its object plays the first song.
class OnboardingVideo : public Component, public IPointerDown {
public:
    DESCRIBED(OnboardingVideo)

private:
    void OnFirstFrame() override {
        constexpr double kWatching = 6;  // seconds
        AnalyticsHelper::LogOnBoarding("New Onboarding");
        After(kWatching, {*this, [this] { isCanPlay_ = true; }});
    }
    void OnPointerDown(const PointerEvent&) override {
        if (const SongPtr song = isCanPlay_ ? FirstSong() : nullptr)
            way_.Press(*this, [song] { Open(song, "DEFAULT"); });
    }
    WayToPlay way_{"onboardingVideo", WayToPlay::Reports::Everybody};
    bool isCanPlay_ = false;
};

}  // namespace game
