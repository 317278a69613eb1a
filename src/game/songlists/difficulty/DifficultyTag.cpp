#include "game/songlists/difficulty/DifficultyTag.h"

#include "engine/base/text/Text.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/effects/ColorGradient.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/SongFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/card/SongCardUGUI.h"
#include "game/songs/Stars.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/text/NewUILocalize.h"

namespace game {

using namespace engine;

namespace {

const auto& MultiDifficulty() { return Singleton::FeatureConfig().MultiDifficultyConfig; }
bool IsUnlockedByStars() {
    return MultiDifficulty().Config().UnlockMethod == DifficultyUnlockMethod::PlayingEasierDifficulty;
}
int StarsOf(const SongPtr& song) { return PlayerDataService::Instance().GetNumberOfStars(song.get()); }

Color ColorOf(const std::string& hex) try { return Color::FromHex(hex); } catch (const std::exception&) {
    LogV2::LogError("Invalid hex color: " + hex);
    return {1, 0, 1, 1};
}

}  // namespace

void DifficultyTagBase::Initialize(SongPtr currentSongData, const SongPtr& previousSongData) {
    song_ = std::move(currentSongData);
    if (!song_) return;
    CheckUnlock(previousSongData);
    if (!Draw(*song_)) return;
    if (_canvasGroup) _canvasGroup->alpha = IsLockedByStarsInMultipleDifficulties() ? 0.5f : 1;
    SetActive(true);
}

void DifficultyTagBase::CheckUnlock(const SongPtr& previous) const {
    const MultiDifficultyConfig& config = MultiDifficulty().Config();
    const char* reason = nullptr;
    if (previous && IsUnlockedByStars()) {
        if (StarsOf(previous) >= config.StarsRequiredToUnlock) reason = "star";
    } else if (OpensByEasiest() && config.UnlockMethod == DifficultyUnlockMethod::PlayingEasiestDifficulty) {
        if (StarsOf(song_->GetEasiestDifficulty()) >= kStars) reason = "play_easiest_diff";
    }
    if (!reason || SongCardUGUI::CheckSongUnlock(*song_)) return;
    SongCardUGUI::UnlockSong(*song_);
    AnalyticsHelper::LogNormalAnalytic("multi_diff_song_unlock", reason, song_->IdToString());
}

bool DifficultyTagBase::IsLockedByStarsInMultipleDifficulties() const {
    return song_ && song_->IsSubSong && MultiDifficulty().IsEnabled() && IsUnlockedByStars() &&
           !SongCardUGUI::CheckSongUnlock(*song_);
}

std::string DifficultyTag::NameOf(const std::string& difficulty) {
    return difficulty.empty() ? "" : LocalizationData::Get("songs.difficulty." + difficulty, difficulty);
}

bool DifficultyTag::Draw(const ConfigSongDataItem& song) {
    const SongDifficultyConfig& config = Singleton::FeatureConfig().SongDifficulty.Config();
    const auto found = config.songTagConfigDataDict.find(ToLower(song.difficulty));
    if (found == config.songTagConfigDataDict.end()) return false;
    const SongTagDifficultyConfigData& look = found->second;

    if (const auto icon = _icons.find(song.difficulty); _iconImage && icon != _icons.end())
        _iconImage->sprite = icon->second;
    using enum SongTagFontStyle;
    const SongTagFontStyle style = config.songTagFontStyle;
    auto& name = *_displayText->Owner().Get<NewUILocalize>();  // follows when the player changes the language
    name.key = "songs.difficulty." + song.difficulty;
    name.defaultText = song.difficulty;
    name.isItalic = style == Italic || style == BoldAndItalic;
    name.OnLocalize();
    _displayText->weight = style == Bold || style == BoldAndItalic ? 800 : 600;
    _displayText->color = ColorOf(look.titleColor);
    if (_tagGradient) _tagGradient->SetEnabled(true);
    if (_tagGradient && look.gradientColors.size() == 2) {
        _tagGradient->from = ColorOf(look.gradientColors[0]);
        _tagGradient->to = ColorOf(look.gradientColors[1]);
    }
    return true;
}

bool DifficultyImageTag::Draw(const ConfigSongDataItem& song) {
    if (song.difficulty.empty()) return false;
    const auto found = std::find_if(_difficultySprites.begin(), _difficultySprites.end(),
                                    [&](const auto& entry) { return SameInAnyCase(entry.first, song.difficulty); });
    if (found != _difficultySprites.end()) _difficultyImage->sprite = found->second;
    else LogV2::LogWarning("[DifficultyImageTag] Cannot find sprite for difficulty: " + song.difficulty);
    return true;
}

void SongTagScript::UpdateUI(const SongList& songs) {
    if (tags_.empty()) tags_.push_back(_firstTag);
    for (const Ref<DifficultyTag>& tag : tags_) tag->SetActive(false);
    const bool showsAll = songs.size() > 1 && StarsOf(songs[0]->GetEasiestDifficulty()) >= kStars;
    for (std::size_t i = 0; i < songs.size() && (i == 0 || showsAll); ++i) {
        if (i == tags_.size()) tags_.emplace_back(Copy(_firstTag->Owner(), &Owner()).Get<DifficultyTag>());
        tags_[i]->Initialize(songs[i], i > 0 ? songs[i - 1] : nullptr);
    }
}

}  // namespace game
