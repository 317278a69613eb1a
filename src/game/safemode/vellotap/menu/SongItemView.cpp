#include "game/safemode/vellotap/menu/SongItemView.h"

#include "engine/base/text/Text.h"
#include "engine/scene/Entity.h"
#include "game/safemode/vellotap/data/LanguageDetect.h"
#include "game/safemode/vellotap/play/GameEvents.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/ImageFactory.h"

namespace game::vellotap {
namespace {

constexpr int kBold = 800, kPlain = 0;  // 0 takes the weight of the text's style

void Show(const engine::Ref<engine::Particles>& effect, bool on) {
    if (!effect) return;
    effect->Owner().SetActive(on);
    if (on) effect->Restart();
}

}  // namespace

void SongItemView::OnEnabled() {
    Listen(GameEvents::Instance().ReloadConnectInternet, {this, &SongItemView::HandleReload});
}
void SongItemView::HandleReload() {
    if (!_urlCover.empty()) SetCoverImage(_urlCover);
}

void SongItemView::SetOnlyListener(const engine::Ref<engine::Button>& button, const OnClick& onClick) {
    button->clicked.Clear();
    button->clicked += onClick;
}

std::string SongItemView::CapitalizeFirstLetter(const std::string& input) {
    if (input.empty()) return input;
    const std::string text = engine::ToLower(input);
    return engine::ToUpper(engine::TextPart(text, 0, 1)) + engine::TextPart(text, 1);
}

void SongItemView::SetTitle(const std::string& title) {
    _titleText->SetText(title);
    _titleText->weight = LanguageDetect::IsSpecialLanguage(title) ? kBold : kPlain;
}
void SongItemView::SetArtist(const std::string& artist) {
    _artistText->SetText(CapitalizeFirstLetter(artist));
    _artistText->weight = LanguageDetect::IsSpecialLanguage(artist) ? kBold : kPlain;
}
void SongItemView::SetDifficultImage(const std::string& difficult) {
    const std::string key = engine::ToLower(difficult);
    if (const auto sprite = _dictDifficultSprites.find(key); sprite != _dictDifficultSprites.end())
        _difficultImage->sprite = sprite->second;
    if (const auto color = _dictDifficultColors.find(key); color != _dictDifficultColors.end()) {
        _difficultText->color = color->second;
        _difficultText->SetText(LocalizationData::Get("vellotap.difficulty." + key));
    }
}
void SongItemView::SetLight(const std::string& song) {
    const auto light = _dictLights.find(song);
    if (light != _dictLights.end()) _light->color = light->second;
}

void SongItemView::SetCoverImage(std::string url) {
    _coverImage->sprite = _sprCoverDefault;
    _urlCover = url;
    if (!url.empty()) FetchCover(std::move(url));
}
engine::Task<> SongItemView::FetchCover(std::string url) {
    const auto cover = co_await ImageFactory::Load(url);
    if (cover && url == _urlCover) _coverImage->sprite = cover;  // the card may show another song by now
}

void SongItemView::SetSongUnlock(bool isAds) {
    _playButton->Owner().SetActive(!isAds);
    _btnPlayWithAds->Owner().SetActive(isAds);
}

void SongItemView::SetPreviewImage(StatePreview state) {
    for (const auto& [key, object] : _dictStatePreview) object->SetActive(key == state);
    if (state == StatePreview::Playing && _animatorPreview) _animatorPreview->Play("New Animation");
}
void SongItemView::PlayTapEffect() { Show(_partTapBtn, true); }
void SongItemView::PlayPreviewEffect(bool isPreview) { Show(_partPreview, isPreview); }

}  // namespace game::vellotap
