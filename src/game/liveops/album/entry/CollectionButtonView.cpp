#include "game/liveops/album/entry/CollectionButtonView.h"

#include "engine/draw/Sprite.h"
#include "engine/files/Preferences.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/Button.h"
#include "game/assets/smart/AssetReferenceExtensions.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/album/IArtistCollectionManager.h"
#include "game/liveops/album/entry/CollectionPopupData.h"
#include "game/ui/views/SV_Root.h"

namespace game {

int CollectionButtonData::CompletedArtist() const {
    return _artistCollectionDataManager.GetNumberCompleteStickerInSet(_collectionSetId);
}
int CollectionButtonData::MaxArtist() const {
    return static_cast<int>(
        _artistCollectionDataManager.GetCollectionSetData(_collectionSetId).ArtistFragmentConfigs.size());
}

void CollectionButtonView::SetData(std::shared_ptr<CollectionButtonData> data, IArtistCollectionManager* manager) {
    _data = std::move(data);
    _manager = manager;
    _button->clicked -= {this, &CollectionButtonView::ActiveAllSelectable};
    _button->clicked -= {this, &CollectionButtonView::OnClick};
    if (!manager->IsTutorialDone()) _button->clicked += {this, &CollectionButtonView::ActiveAllSelectable};
    _button->clicked += {this, &CollectionButtonView::OnClick};
    view_.End();
    view_ = StartStep(UpdateView());
}

// The tutorial may have switched off the controls of the screen: they work again from here on.
void CollectionButtonView::ActiveAllSelectable() const {
    for (engine::Control* control : Owner().Root().GetAllBelow<engine::Control>()) control->SetInteractable(true);
}

void CollectionButtonView::SetActive(bool isActive) {
    engine::TheTweens().Kill(*_bookHolder);
    engine::ScaleTo(*_bookHolder, isActive ? _scaleSelect : _scaleDeSelect, 0.3).SetEase(engine::Ease::OutBack);
}

void CollectionButtonView::UpdateRedDot() const {
    if (!_redDot) return;
    const std::vector<std::string> news = _manager->ArtistPlayFeedBacks();
    _redDot->SetActive(std::ranges::any_of(news, [&](const std::string& artist) {
        return _manager->GetCollectionSetNameBaseOnArtist(artist) == _data->CollectionSetId();
    }));
}

engine::Routine CollectionButtonView::OpenSet() {
    if (_hand) _hand->SetActive(false);
    const std::string& set = _data->CollectionSetId();
    if (_manager->IsCollectionSetOpen(set) || _manager->IsTutorialDone()) {
        CheckComplete();
        SV_Root::Instance().LoadScreen(PopupID::CollectionSetScreen,
                                       CollectionSetPopupData{_manager->GetCollectionSetData(set), _manager, nullptr});
    }
    for (int i = 0; i < 4; ++i) co_await engine::NextFrame();
    UpdateRedDot();
}

void CollectionButtonView::CheckComplete() const {
    const std::string& set = _data->CollectionSetId();
    const std::string key = "CompleteSet_" + set;
    const bool isComplete = _manager->IsCollectionSetComplete(set);
    const int shown = engine::ThePreferences().Int(key);
    LogV2::Log(std::string("isComplete: ") + (isComplete ? "True " : "False ") + std::to_string(shown));
    if (!isComplete || shown != 0) return;
    engine::ThePreferences().SetInt(key, 1);
    engine::ThePreferences().Save();
    SV_Root::Instance().LoadPopup(PopupID::CollectionSetCompletePopup,
                                  CollectionSetPopupData{_manager->GetCollectionSetData(set), _manager, nullptr}, true,
                                  0);
}

engine::Routine CollectionButtonView::UpdateView() {
    co_await engine::NextFrame();
    const std::string set = _data->CollectionSetId();
    if (const auto cover = _bookPrefabs.find(set); cover != _bookPrefabs.end() && _collectionImage) {
        const auto picture = co_await AssetReferenceExtensions::SmartLoad<engine::Sprite>(cover->second);
        if (picture) _collectionImage->sprite = picture;
    }
    const bool isOpen = _manager->IsCollectionSetOpen(set);
    if (_uiEffectCover && _uiEffectContent) {
        _uiEffectCover->SetEnabled(!isOpen);
        _uiEffectContent->SetEnabled(!isOpen);
    }
    UpdateRedDot();
    if (_hand) _hand->SetActive(isOpen && !_manager->IsTutorialDone());
}

}  // namespace game
