#include "game/discovery/SongListDiscovery.h"

#include "engine/base/text/Format.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/UiTweens.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/discovery/DiscoveryCategories.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/Catalogue.h"
#include "game/songlists/SongCover.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songlists/difficulty/DifficultyTag.h"
#include "game/songlists/list/CellData.h"
#include "game/songlists/list/CellView.h"
#include "game/songlists/list/ScrollerController.h"
#include "game/songs/SongTitle.h"
#include "game/songs/packs/ConfigSongPackItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/text/MoveTextBox.h"

namespace game {

using namespace engine;

SongPage SongPage::Of(ConfigSongPackItem& album, int pos, const DiscoveryCategory& model) {
    model.Enter(album.albumName, pos);
    SongPage page{[album] { return TitleOf(album); }, DiscoveryExtension::GetSongsByAlbum(album), Kind::Album};
    if (!album.description.empty()) page.description = [album] { return DescriptionOf(album); };
    page.coverUrl = album.coverimage;
    return page;
}

SongPage SongPage::Of(const ConfigArtistDiscoveryItem& artist, int pos, const DiscoveryCategory& model,
                      bool fromSuggestion) {
    if (fromSuggestion) GlobalService::Instance().AddSuggestionItem(artist.name, pos);
    else model.Enter(artist.name, pos);
    return {[name = artist.name] { return ArtistNamed(name); },
            DiscoveryExtension::GetSongsByArtist(artist),
            Kind::Artist,
            {},
            artist.square_cover};
}

SongPage SongPage::Of(const GenreDataModel& genre, int pos, const DiscoveryCategory& model) {
    model.Enter(genre.genre, pos);
    return {[genre] { return DiscoveryExtension::GenreTitle(genre.name, genre.genre); },
            DiscoveryExtension::GetSongsByGenre(genre.genre), Kind::Genre};
}

SongPage SongPage::Of(DifficultyState difficulty) {
    return {[difficulty] { return DifficultyTag::NameOf(GetTitleFromState(difficulty)); },
            DiscoveryExtension::WithDifficulty(CatalogueSongs(), difficulty)};
}

void BaseListDiscovery::OnCreated() {
    messages_.Add(MessageBusType::LanguageChanged, {*this, [this](const Message&) { SayTitle(); }});
}

void BaseListDiscovery::SetTitle(Text title, Text below) {
    title_ = std::move(title);
    below_ = std::move(below);
    SayTitle();
}

void BaseListDiscovery::SayTitle() {
    if (!title_) return;
    for (const Ref<MoveTextBox>& box : _titles) box->SetText(title_());
    if (playedTxt) playedTxt->text = below_ ? below_() : "";
}

void BaseListDiscovery::MoveIn(bool skipAnim) {
    RectBox& box = RectBox::Need(Owner());
    const float y = box.AnchoredPosition().y;
    TheTweens().Kill(box);
    Owner().SetActive(true);
    if (skipAnim) box.SetAnchoredPosition({0, y});
    else SlideTo(box, {0, y}, ANIM_TIME).From({box.Width(), y}).SetEase(Ease::OutQuad);
}

void BaseListDiscovery::MoveOut() {
    RectBox& box = RectBox::Need(Owner());
    TheTweens().Kill(box);
    SlideTo(box, {box.Width(), box.AnchoredPosition().y}, ANIM_TIME)
        .SetEase(Ease::InQuad)
        .OnComplete({*this, [this] { Owner().SetActive(false); }});
}

void SongListDiscovery::OnCreated() {
    BaseListDiscovery::OnCreated();
    topPadding_ = _scroller->List().padding.y;
    _scroller->ScrollRect().moved += {this, &SongListDiscovery::OnScrolled};
    _scroller->OnCellBound += {*this, [](CellView& cell) {
                                   const auto* card = dynamic_cast<SongCardUGUI*>(&cell);
                                   if (card && card->ConfigSongModel())
                                       cell.Owner().name = card->ConfigSongModel()->songName;
                               }};
}

void SongListDiscovery::InitSongs(SongPage page) {
    Owner().SetActive(true);
    page_ = std::move(page);
    if (!page_.songs.empty() && page_.songs.front()->packid < 0)
        page_.songs.erase(page_.songs.begin());  // it stands for its pack
    const bool counts = (page_.kind == SongPage::Kind::Album || page_.kind == SongPage::Kind::Artist) &&
                        !page_.description && !page_.songs.empty();
    SetTitle(page_.title, counts ? Text(this, &SongListDiscovery::Played) : page_.description);
    if (_coverContainer) _coverContainer->Owner().SetActive(!page_.coverUrl.empty());
    if (coverImage && !page_.coverUrl.empty()) coverImage->Show(page_.coverUrl);
    if (noItemObj) noItemObj->SetActive(page_.songs.empty());
    _scroller->List().padding.y = topPadding_ + Rise();
    ShowCells();
}

// A song's harder versions stand on its card.
std::string SongListDiscovery::Played() const {
    PlayerDataModel& player = PlayerDataService::Instance().GetPlayerData();
    const auto played = std::ranges::count_if(page_.songs, [&](const SongPtr& song) {
        return std::ranges::any_of(song->GetAllDifficulties(), [&](const SongPtr& version) {
            return player.SongPlayed(version->GetCorrectSongId());
        });
    });
    return Format(LocalizationData::Get("1054"), played, page_.songs.size());
}

void SongListDiscovery::ExpandFirstSong() {
    if (page_.songs.empty()) return;
    currentExpandedIdSong_ = page_.songs.front()->id;
    ShowCells();
}

void SongListDiscovery::ShowCells() {
    const CellList cells = SongRowsOf(page_.songs);
    if (const int open = IndexOfSong(cells, currentExpandedIdSong_); open >= 0) {
        static_cast<DataCellSong&>(*cells[static_cast<std::size_t>(open)]).IsExpanded = true;
    }
    if (cells.empty()) _scroller->Clear();
    else _scroller->SetData(cells, false);
    OnScrolled(Vec2(0));
}

// How far the list scrolls until the cover is gone.
float SongListDiscovery::Rise() const {
    return _coverContainer && _coverContainer->Owner().OwnActive() ? RectBox::Need(_coverContainer->Owner()).Height()
                                                                   : 0;
}

void SongListDiscovery::OnScrolled(Vec2 scroll) {
    constexpr float COVER_FADE_SPEED = 1.2f, TOPBAR_FADE_START = 0.7f;
    const float risen = Rise() > 0 ? std::clamp(scroll.y / Rise(), 0.0f, 1.0f) : 1;
    if (_topBarCanvasGroup)
        _topBarCanvasGroup->alpha = std::max(0.0f, (risen - TOPBAR_FADE_START) / (1 - TOPBAR_FADE_START));
    if (Rise() <= 0) return;
    _coverContainer->alpha = 1 - std::min(COVER_FADE_SPEED * risen, 1.0f);
    RectBox::Need(_coverContainer->Owner()).SetAnchoredPosition({0, risen * Rise()});
}

}  // namespace game
