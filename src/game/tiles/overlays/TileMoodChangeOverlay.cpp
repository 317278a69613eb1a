#include "game/tiles/overlays/TileMoodChangeOverlay.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Routine.h"
#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"

namespace game {
namespace {

bool HasLooksOfItsOwn(NoteDataType type) {
    switch (type) {
        case NoteDataType::Single_Flick:
        case NoteDataType::Dual_Single_Flick:
        case NoteDataType::Wavy:
        case NoteDataType::Trace_Tile:
        case NoteDataType::Spam:
        case NoteDataType::All_Lane_Flick: return true;
        default: return false;
    }
}

std::optional<int> MoodOf(const TileBase& tile) {
    const auto code = tile.noteData->dataDic.find("moodChangeCode");
    if (code == tile.noteData->dataDic.end()) return std::nullopt;
    return code->second.Or(0);
}

}  // namespace

void TileMoodChangeOverlay::OnCreated() {
    for (auto& [mood, sound] : _tapSFXDictOld) sound.Measure();
}

void TileMoodChangeOverlay::SetUp(TileBase& tile) {
    TileCollectOverlay::SetUp(tile);
    _visual->SetActive(!HasLooksOfItsOwn(tile.noteData->type));
    const auto mood = static_cast<std::size_t>(MoodOf(tile).value_or(0));
    if (mood < _signs.size()) _centerSprite->sprite = _signs[mood];
    if (_appearEffect) Start(PlayEffect());
}

engine::Routine TileMoodChangeOverlay::PlayEffect() {
    _appearEffect->SetActive(false);
    co_await engine::Seconds(0.1);
    _appearEffect->SetActive(true);
}

void TileMoodChangeOverlay::OnTap(TileBase& tile, engine::Vec3) {
    const std::optional<int> mood = MoodOf(tile);
    if (!mood) return;
    MessageBus::Announce({MessageBusType::MoodChange, *mood});
    PlaySFX(*mood);
    LetGo();
}

const std::map<int, MoodChangeTapAudioData>& TileMoodChangeOverlay::GetMoodChangeSFXDict() const {
    if (Singleton::FeatureConfig().MoodChangeVFX.Config().UseOldSFX) return _tapSFXDictOld;
    const auto* set =
        DynamicMoodchangeDataManager::Instance().GetDataByName(DynamicMoodchangeDataManager::NameForThisPlay());
    return set && !set->SoundStage.empty() ? set->SoundStage : _tapSFXDictOld;
}

void TileMoodChangeOverlay::PlaySFX(int mood) const {
    const auto& sounds = GetMoodChangeSFXDict();
    if (sounds.empty()) return;
    const auto found = sounds.find(mood);
    const MoodChangeTapAudioData& sound = found == sounds.end() ? sounds.begin()->second : found->second;
    sound.PlayAt(SongMoods::Instance().GetBGMCurrentAvgdB() + sound.bsOffset);
}

}  // namespace game
