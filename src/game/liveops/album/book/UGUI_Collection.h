#pragma once
#include "engine/scene/Entity.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/liveops/album/ArtistCollectionAnalytic.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Animator;
class Button;
class Label;
class RectBox;
class ScrollView;
}  // namespace engine

namespace game {

class ArtistCollectionMainHeader;
class CollectionBook;
class CollectionButtonView;
class IArtistCollectionManager;
class SignalBus;
class SongCardUGUI;
struct CollectionGeneralPopupData;
struct OnCollectionRevealPopupClose;
struct OnExchangeArtistStickerComplete;
struct OnStickerStarChanged;
struct OnTutorialPopupClose;

// The sticker album: a shelf of volumes, a page for each, and a song to play next. It is a tab of home, and also shown
// as a screen (CollectionScreen).
class UGUI_Collection : public Listener, public Injected<UGUI_Collection> {
public:
    engine::Ref<engine::ScrollView> _scrollView;
    engine::Ref<engine::Label> _stickerStarText;  // unused: stickers from near show the stars
    engine::Ref<engine::Entity> _scrollHintArrow;
    engine::Ref<engine::Animator> _listAnimator;
    std::string _introAnimation;
    engine::Ref<engine::RectBox> _headerRect, _footerRect;
    engine::Ref<engine::Button> _tutorialButton;
    engine::Ref<ArtistCollectionMainHeader> _header;
    engine::Ref<SongCardUGUI> _songCard;
    engine::Ref<CollectionBook> _bookTemplate;
    engine::Ref<CollectionButtonView> _volumeTemplate;  // on the shelf

    void Construct(IArtistCollectionManager* manager, SignalBus* signalBus) {
        _manager = manager;
        _signalBus = signalBus;
    }
    void UpdateScreen(const CollectionGeneralPopupData* data);
    void ShowTutorial();
    DESCRIBED(UGUI_Collection, _scrollView, _stickerStarText, _scrollHintArrow, _listAnimator, _introAnimation,
              _headerRect, _footerRect, _tutorialButton, _header, _songCard, _bookTemplate, _volumeTemplate,
              ShowTutorial)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    // --- what it shows
    void UpdateStickersUI();
    void UpdateShelf(const std::vector<std::string>& setIds);
    void RefreshShelf() const;
    void UpdateHeaderID(const std::string& id);
    void UpdateSongCardUI();
    SongPtr GetRandomUnlockedSong() const;
    void PlayIntro();
    void PlayAfterTutorial();
    engine::Routine ExplainWithoutPack();
    engine::Routine StartArrow();

    // --- where it stands
    void TryAutoScrollToFirstNewArtistReward();
    engine::Routine TryAutoScrollToFirstNewArtistReward(std::string setId);
    void ScrollToRewardItem(const engine::RectBox* target);
    void OnScrollValueChanged(engine::Vec2 scroll);
    void MarkVolume(const std::string& setId);

    void OnStarsChanged(const OnStickerStarChanged&);
    void OnCloseCollectionRevealPopup(const OnCollectionRevealPopupClose&);
    engine::Routine AfterReveal();
    void OnTutorialClosed(const OnTutorialPopupClose&);
    void OnExchangeComplete(const OnExchangeArtistStickerComplete& signal);
    void OnSongCardClick(SongCardUGUI& sender, const SongPtr& song);

    IArtistCollectionManager* _manager = nullptr;
    SignalBus* _signalBus = nullptr;
    std::optional<ArtistCollectionAnalytic> _analytic;
    std::vector<engine::Ref<CollectionBook>> _spawnedCollectionBookList;
    std::vector<engine::Ref<CollectionButtonView>> volumes_;
    std::string _lastLoggedSetId = "None", markedSetId_;
    bool _isPlayStickerListAnim = false;
};

}  // namespace game
