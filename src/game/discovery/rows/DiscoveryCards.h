#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/time/Routine.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/discovery/rows/DiscoveryRow.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listening.h"
#include "game/songlists/card/ISongCard.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/packs/ConfigSongPackItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class ButtonPlaySongCard;
class DefaultButtonPlaySongCard;
class DifficultyTagBase;
class ISongModel;
class ISongPlayService;
class MoveTextBox;
class SOTDService;
class SignalBus;
class SongCover;
class VisualState;
struct SOTDModel;

// An album's song list has opened, or was closed again.
struct OnAlbumClicked {
    bool IsBack = false;
};

// The card of an album: its cover, its name, and the covers of its first songs.
class EmbeddedAlbumCardItem : public BaseSearchItem<ConfigSongPackItem>, public Injected<EmbeddedAlbumCardItem> {
public:
    engine::Ref<SongCover> _webImage;
    engine::Ref<MoveTextBox> _songName, _authorName;  // the album's name, and how many songs it has
    std::vector<engine::Ref<SongCover>> _embeddedSongs;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void OnAlbumClicked();
    DESCRIBED(EmbeddedAlbumCardItem, _webImage, _songName, _authorName, _embeddedSongs, OnAlbumClicked)

private:
    void Show() override;
    SignalBus* signalBus_ = nullptr;
};

// The portrait and name of an artist.
class ArtistSearchItem : public BaseSearchItem<ConfigArtistDiscoveryItem> {
public:
    engine::Ref<SongCover> _webImage;
    engine::Ref<engine::Label> _singerName;

    void OnArtistClicked();
    DESCRIBED(ArtistSearchItem, _webImage, _singerName, OnArtistClicked)

private:
    void Show() override;
};

// The one set of play buttons of the discovery screen. It moves to whichever card plays its preview.
class SongCardButtonService : public engine::Component {
public:
    using Card = ISongCard<ConfigSongDataItem>;
    enum class ButtonLayoutType : bool { Vertical, Horizontal };

    engine::Ref<DefaultButtonPlaySongCard> _defaultPlayButton;
    engine::Ref<ButtonPlaySongCard> _coinPlayButton;
    float _spacing = 10;

    void AttachTo(Card& card, ButtonLayoutType layout, float scale = 1);  // at the card's GetTransform
    void RefreshView(const Card& card);                                   // if it is attached to that one
    void Detach(const Card& card);                                        // likewise
    void ForceDetach();
    void PlayUnlockAnimation(engine::Delegate<void()> onComplete);

    // Shows a card's play button, and its coin button while its song is for sale.
    static void SetUpButtons(Card& card, DefaultButtonPlaySongCard* play, ButtonPlaySongCard* coins);

    DESCRIBED(SongCardButtonService, _defaultPlayButton, _coinPlayButton, _spacing)

private:
    void OnCreated() override;
    void UpdateButtonLayout();

    engine::Ref<Card> card_;
    engine::Ref<engine::Entity> originalParent_;
    ButtonLayoutType layout_ = ButtonLayoutType::Vertical;
};

// What the song cards of discovery share: cover, names, and the way to the play.
class DiscoverySongCard : public BaseSearchItem<ConfigSongDataItem>,
                          public ISongCard<ConfigSongDataItem>,
                          public Injected<DiscoverySongCard>,
                          protected Listening {
public:
    engine::Ref<SongCover> _webImage;
    engine::Ref<MoveTextBox> _songName, _authorName;
    engine::Ref<engine::Entity> _buttonAnchor;  // where the buttons go; none: its middle

    void Construct(ISongPlayService* songPlayService, SongCardButtonService* songCardButtonService,
                   SOTDService* songOfTheDay);

    engine::Entity& GetTransform() override { return _buttonAnchor ? *_buttonAnchor : Owner(); }
    const SongPtr& ConfigSongModel() const override { return data_; }
    void SetConfigSongModel(SongPtr song) override { SetData(std::move(song), model_, onClickItem_); }
    const std::shared_ptr<ISongModel>& SongModel() const override { return record_; }
    void SetSongModel(std::shared_ptr<ISongModel> model) override { record_ = std::move(model); }
    void RefreshItemView() override;
    void PlaySong(SongPtr song) override;
    void PlayUnlockAnimation(engine::Delegate<void()> onComplete) override;

    DESCRIBED(DiscoverySongCard, _webImage, _songName, _authorName, _buttonAnchor)

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void Show() override;
    virtual void HandleBeforePlaySong(const SongPtr& song);
    virtual const std::string& CoverLink() const { return data_->squareCover; }

    engine::Ref<SongCardButtonService> buttons_;
    SOTDService* songOfTheDay_ = nullptr;

private:
    void OnSongUnlocked(const SongPtr& song);

    ISongPlayService* songPlayService_ = nullptr;
    std::shared_ptr<ISongModel> record_;
};

// A song in a row. A tap plays its preview; while that plays, the card carries the play buttons.
class SmallSongCard : public DiscoverySongCard {
public:
    engine::Ref<VisualState> _unlockState;                    // locked, unlocked
    engine::Ref<VisualState> _stateClear;                     // 1: the song of the day, played today
    std::vector<engine::Ref<engine::Entity>> previewSongsGo;  // shown during its preview
    engine::Ref<DifficultyTagBase> _difficultyImageTag;

    void OnSongClicked();
    void RefreshItemView() override;
    DESCRIBED(SmallSongCard, _unlockState, _stateClear, previewSongsGo, _difficultyImageTag, OnSongClicked)

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void Show() override;
    const std::string& CoverLink() const override;
    virtual void ShowButtons(bool isPreviewing);

private:
    void CheckPreviewStatus();
    void OnSetSOTD(const SOTDModel&);
    bool IsSongOfTheDay() const;
    std::string PreviewContext() const;
};

// A card of the song of the day: its buttons are its own, and always there.
class SOTDCard : public SmallSongCard {
public:
    engine::Ref<DefaultButtonPlaySongCard> _localPlayButton;
    engine::Ref<ButtonPlaySongCard> _localCoinButton;

    void PlayUnlockAnimation(engine::Delegate<void()> onComplete) override;
    DESCRIBED(SOTDCard, _localPlayButton, _localCoinButton)

private:
    void ShowButtons(bool) override;
};

}  // namespace game
