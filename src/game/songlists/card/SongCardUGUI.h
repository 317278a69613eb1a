#pragma once
#include "engine/base/events/Event.h"
#include "engine/scene/Entity.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listening.h"
#include "game/player/GamePlayMode.h"
#include "game/songlists/card/ISongCard.h"
#include "game/songlists/list/CellView.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class DecorSongCard;
class DefaultButtonPlaySongCard;
class HighScoreText;
class ISongModel;
class MoveTextBox;
class ScrollerController;
class SignalBus;
class SongCardButton;
class SongCardPlayButtonAdapter;
class SongCover;
class SongTagScript;
class StarGroupUI;
class VisualState;

enum class SongCardButtonType : int { SongChallenge = 0 };

// The card of one song in a list or popup (templates/songs/SongCard). A tap opens it and plays the preview; its buttons
// lead to the play (SongCardPlay.cpp). Every part may be left out.
class SongCardUGUI : public ItemInSongList,
                     public ISongCard<ConfigSongDataItem>,
                     public Injected<SongCardUGUI>,
                     protected Listening {
public:
    using SongAction = engine::Delegate<void(const SongPtr&)>;

    // --- from data
    engine::Ref<MoveTextBox> lbSongTitle, lbAuthor;
    engine::Ref<SongCover> cover;
    engine::Ref<engine::Entity> _normalBg;
    engine::Ref<SongCover> _customBg;
    engine::Ref<VisualState> _visualState;                 // plain, deluxe, custom background
    engine::Ref<VisualState> _songNameVS;                  // normal, deluxe
    engine::Ref<VisualState> CardVS;                       // off, highlighted
    engine::Ref<engine::Entity> highlightObj;              // for a card without CardVS
    engine::Ref<VisualState> PreviewCtrl;                  // stopped, playing
    engine::Ref<engine::Entity> _lockMark, _replayButton;  // shown for a locked song, and for one with stars
    engine::Ref<StarGroupUI> _starGroup;
    engine::Ref<HighScoreText> _highScore;
    engine::Ref<DecorSongCard> _decorSongCard;
    engine::Ref<SongTagScript> songTag;
    engine::Ref<engine::Label> sotdTimer, _sotdTimerKpop;
    engine::Ref<SongCardPlayButtonAdapter> _buttonPlayAdapter;
    engine::Ref<DefaultButtonPlaySongCard> _defaultButtonPlay;
    engine::Ref<engine::Entity> _buttonContainer;  // holds the buttons that features add

    // --- set by whoever shows the card; these values stay when it gets another song
    GAME_PLAY_MODE GamePlayMode = GAME_PLAY_MODE::NORMAL;
    std::string from;               // where a play was started, for analytics; the scene decides when it is empty
    int tempPos = 0, TxtIndex = 0;  // the card's place in the list, from 1
    SongAction callBefore;          // called before a play that the play button starts
    SongAction OnBeforeSongPlay;    // called before any play, and before a video
    engine::Event<SongCardUGUI&, const SongPtr&> OnSongPlayClicked;
    engine::Delegate<void()> OnConfigModelSetupFinished;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }

    // --- what it shows
    engine::Entity& GetTransform() override { return Owner(); }
    const SongPtr& ConfigSongModel() const override { return song_; }
    void SetConfigSongModel(SongPtr song) override { SetSong(std::move(song), false); }
    // The card looks as if the song was never played.
    void SetConfigSongModelForcePlayUI(SongPtr song) { SetSong(std::move(song), true); }
    const std::shared_ptr<ISongModel>& SongModel() const override { return model_; }
    void SetSongModel(std::shared_ptr<ISongModel> model) override;
    const std::string& CoverURL() const;

    void Refresh() override;
    void RefreshItemView() override;       // buttons, looks and tags
    virtual void CheckCommonSongStatus();  // preview, names, cover and record
    virtual void CheckUIStatus();
    virtual void CheckPreviewStatus();
    virtual void LoadCoverIMG();
    virtual void UpdatePlayInfoUI(const ISongModel* record);
    void UpdatePlayedInfoUI(bool isPlayed, const ISongModel* record);
    void LoadColorSongName();
    void LoadColorArtistName();
    bool CheckShowStar(const ConfigSongDataItem& song) const { return currentStar_ > 0 && CheckSongUnlock(song); }

    // --- taps and motions
    void OnClickButtonCard() override;
    // Opens the card without a tap: its song is not heard by players who have switched the music off.
    void FocusOnSongCard() { Click(false); }
    virtual void OnBtnPreviewPlay();
    virtual void OnBtnPreviewPause();
    void PlayUnlockAnimation(engine::Delegate<void()> onComplete) override;
    virtual void PlayIntroAnimation();

    // --- buttons that features add
    std::vector<SongCardButtonType> SongCardButtonKeys() const;
    void AddSongCardButon(SongCardButtonType buttonType, SongCardButton& songCardButton);
    void SetSongCardButton(SongCardButtonType buttonType, int state, const engine::Any& stateData);

    // --- from a tap to the play
    void OnBtnUnlockLevel();  // the play button of a song that needs no video
    void OnBtnLockAds();      // the play button of a song that needs one
    void OnBtnUnlockAds();    // called by the buttons of features; ignored once a play has started
    void CheckPlaySongDirectly(SongAction onBeforeSongPlay = {});
    void PlaySong(SongPtr song) override;
    virtual void OnSongPlay();

    static bool CheckSongUnlock(const ConfigSongDataItem& song);
    static void UnlockSong(const ConfigSongDataItem& song);  // gives it a record, and saves that at once
    static bool IsResultSceneMultiDiffLevelLock();

    DESCRIBED(SongCardUGUI, lbSongTitle, lbAuthor, cover, _normalBg, _customBg, _visualState, _songNameVS, CardVS,
              highlightObj, PreviewCtrl, _lockMark, _replayButton, _starGroup, _highScore, _decorSongCard, songTag,
              sotdTimer, _sotdTimerKpop, _buttonPlayAdapter, _defaultButtonPlay, _buttonContainer, OnBtnUnlockLevel,
              OnBtnUnlockAds, OnBtnPreviewPlay, OnBtnPreviewPause, OnSongPlay, PlayIntroAnimation)

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void ProcessTag();
    void ShowHighlight(bool on);

private:
    void SetSong(SongPtr song, bool alwaysShowAsNotPlayed);
    void OnMessage(const Message& message);
    void OnSongUnlocked(const SongPtr& song);
    void OnExpandProgressUpdateScore(float);
    void ColorName(MoveTextBox* name, const std::string& hex, std::optional<engine::Color>& usual);
    void Click(bool isTapped);
    ScrollerController* ListOfRow() const;  // null for a card that is no row of a list
    engine::Delegate<bool()> WhileItCanStop();
    bool IsPreviewing() const;
    void OnSongPlayHelper(const SongPtr& song);

    SongPtr song_;
    std::shared_ptr<ISongModel> model_;
    SignalBus* signalBus_ = nullptr;
    std::map<SongCardButtonType, engine::Ref<SongCardButton>> extraButtons_;
    SongAction onBeforeSongPlayByDirectly_;
    std::optional<engine::Color> defaultSongNameColor_, defaultArtistNameColor_;
    int currentStar_ = 0;  // stars and crowns together
    bool alwaysShowAsNotPlayed_ = false, highScoreEligible_ = false, interactable_ = false;
};

}  // namespace game
