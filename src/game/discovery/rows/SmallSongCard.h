#pragma once
#include "engine/scene/Entity.h"
#include "game/discovery/rows/BaseSearchItem.h"
#include "game/kit/container/Construction.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listening.h"
#include "game/songlists/card/ISongCard.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {

class DifficultyTagBase;
class ISongModel;
class ISongPlayService;
class MoveTextBox;
class SOTDService;
class SongCardButtonService;
class SongCover;
class VisualState;
struct SOTDModel;

// What the song cards of discovery share: cover, names, and the way to the play.
class DiscoverySongCard : public BaseSearchItem<ConfigSongDataItem>,
                          public ISongCard<ConfigSongDataItem>,
                          public Injected<DiscoverySongCard>,
                          protected Listening {
public:
    engine::Ref<SongCover> _webImage;
    engine::Ref<MoveTextBox> _songName, _authorName;
    engine::Ref<engine::Entity> _buttonAnchor;  // where the buttons go; without it, the card's middle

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
    void ShowNames() override;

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
    engine::Delegate<bool()> WhileInRow() const;
    void OnSetSOTD(const SOTDModel&);
    bool IsSongOfTheDay() const;
    std::string PreviewContext() const;
};

}  // namespace game
