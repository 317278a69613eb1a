#include "game/songlists/daily/SongOfTheDayPopup.h"

#include "engine/base/events/Event.h"
#include "engine/motion/Sequence.h"
#include "game/audio/PlaySongPreviewManager.h"
#include "game/player/TimeManager.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/card/DefaultButtonPlaySongCard.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/list/CellData.h"
#include "game/songlists/list/ScrollerController.h"

namespace game {

using namespace engine;

void SongOfTheDayPopup::OnCreated() {
    SVView::OnCreated();
    _scroller->OnCellBound += {this, &SongOfTheDayPopup::OnCellBound};
    TimeManager::Instance().OnNewDay += {*this, [this](DateTime) {
                                             if (Active() && !isClosing) OnSet(context_);
                                         }};
}

void SongOfTheDayPopup::OnSet(const Any& context) {
    context_ = context.Or(DailySongChoiceContext());
    DailySongChoiceService::HasShownSotdPopup() = true;
    const CellList offer = context_.Service ? context_.Service->GetSuggestedSongs() : CellList();
    DailySongChoiceAnalytic::LogPopupShow(static_cast<int>(offer.size()), context_.IsAutoShow);
    // A frame later: a popup cannot close before it has begun to open.
    if (offer.empty()) return void(After(0, {this, &SVView::OnClose}));

    const auto rowAt = [&](std::size_t index) { return static_cast<DataCellSong*>(offer[index].get()); };
    if (expandedIndex_ == -1) {
        expandedIndex_ = 0;
        const SongPtr& first = rowAt(0)->configSongDataItem;
        PlaySongPreviewManager::Instance().PlayUnasked(first, _scroller->WhileOpen(first));
    }
    if (expandedIndex_ < std::ssize(offer)) rowAt(static_cast<std::size_t>(expandedIndex_))->IsExpanded = true;
    for (std::size_t i = 0; i < _covers.size(); ++i) {
        _covers[i]->Owner().SetActive(i < offer.size());
        if (i < offer.size()) _covers[i]->Show(rowAt(i)->configSongDataItem);
    }
    _scroller->SetData(offer, false);
    for (int i = 0; i < std::ssize(offer); ++i) {
        if (CellView* cell = _scroller->CellAt(i)) OnCellBound(*cell);
    }
}

void SongOfTheDayPopup::OnCellBound(CellView& cell) {
    auto* card = dynamic_cast<SongCardUGUI*>(&cell);
    if (!card || !card->_defaultButtonPlay) return;
    Event<>& played = card->_defaultButtonPlay->OnClickPlayButton;
    played.Clear();
    played += {*this, [this, song = card->ConfigSongModel()] { OnPlaySongButtonClicked(*song); }};
}

void SongOfTheDayPopup::OnPlaySongButtonClicked(const ConfigSongDataItem& song) const {
    DailySongChoiceAnalytic::LogSongSelected(song.id, song.songName, context_.IsAutoShow);
    context_.Service->SelectSong(song.id);
}

void SongOfTheDayPopup::OnCloseClicked() {
    if (isClosing) return;
    expandedIndex_ = _scroller->ExpandedIndex();
    DailySongChoiceAnalytic::LogPopupClose(context_.IsAutoShow);
    OnClose();
}

}  // namespace game
