#include "game/legacy/play/field/OlderTileField.h"

#include "engine/base/math/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/input/Input.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/NoctaviaSoundControlSyncOp3.h"
#include "game/legacy/play/tiles/NoteBonus.h"
#include "game/legacy/play/tiles/NoteMultiSyncOp3.h"
#include "game/legacy/play/tiles/NoteSimpleSyncOp3.h"
#include "game/legacy/play/tiles/NoteStartSyncOp3.h"
#include "game/legacy/play/views/ProgessFriendPoint.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/NoctaviaGameplayData.h"

namespace game {

using engine::Vec3;

namespace {

constexpr int kPrepared = 6;  // tiles of each kind

}  // namespace

NoctaviaGameplayData& OlderTileField::Play() { return NoctaviaGameplayData::Instance(); }
const GameConfigModel& OlderTileField::Config() { return ConfigManager::Instance().GameConfigs(); }

// --- the scene

void OlderTileField::OnCreated() {
    variant_ = OlderVariant::Chosen();
    const int smooth = ABTestManager::GetABGamePlaySmooth();
    offPerfect_ = variant_.meetsFinger && (smooth == 1 || smooth == 2);
    pointStartLine->SetActive(variant_.meetsFinger && smooth == 2);
    noteTouchEffect_.emplace(*noteCamera, *touchEffect);
    topRightLocation->SetLocalPosition({0, GetTopPositionY(), 0});
}

void OlderTileField::OnEnabled() {
    if (Config().USING_CODE_ONOFF_MULTI_TOUCH) engine::TheInput().multiTouchEnabled = true;
    GlobalService::Instance().isGamePlay = true;
    if (!variant_.meetsFinger) return;
    const bool isChallenge = NoctaviaGameplayData::IsChallengeMode();
    const std::string count = isChallenge ? "CACHE_COUNT_PLAY_CHALLENGE" : "CACHE_COUNT_PLAY_SINGLE";
    engine::ThePreferences().SetInt(count, engine::ThePreferences().Int(count) + 1);
    MyFireBaseAnalytic::Instance().SegmentUserType();
    messages_.Add(MessageBusType::ChangeTilesThems, {this, &OlderTileField::OnChangeTilesThems});
}

void OlderTileField::OnDisabled() {
    if (Config().USING_CODE_ONOFF_MULTI_TOUCH) engine::TheInput().multiTouchEnabled = false;  // menus take one finger
    GlobalService::Instance().isGamePlay = GlobalService::Instance().isInTutorialNewUser = false;
    messages_.Clear();
    ForceStopSound();
}

float OlderTileField::ShapeFactor() {
    const engine::Vec2 screen = engine::TheScreen().Size();
    return 0.5625f / (screen.x / screen.y);
}

Vec3 OlderTileField::ToField(Vec3 world) const { return lineRoot->ToLocal(world); }
float OlderTileField::GetBottomPosition() const { return ToField(noteCamera->ViewportToWorld({0, 0, 0})).y; }
float OlderTileField::GetTopPositionY() const { return ToField(noteCamera->ViewportToWorld({0, 1, 0})).y; }
Vec3 OlderTileField::GetPerfectLocation() const { return ToField(perfectRoot->Position()); }
Vec3 OlderTileField::GetRootPositionHit(const TouchCover& touch) const {
    return ToField(noteCamera->ScreenToWorld(touch.position));
}

// --- before a play

void OlderTileField::Setup() {
    constexpr float kStartY = -240;
    pool_.Prepare(noteSimple->Owner(), kPrepared, lineRoot.Get());
    pool_.Prepare(noteMulti->Owner(), kPrepared, lineRoot.Get());
    const int lane = engine::TheRandom().Int(0, ZivuzEzuvazediGamePlaySyncOp3::TILE_COLUMN);
    startObj->Owner().SetLocalPosition({static_cast<float>(tileWidth() * lane), kStartY, 0});
}

void OlderTileField::ResetForNewGame() {
    EndRoutines();
    if (friendPoint && variant_.meetsFinger) friendPoint->Init();
    offsets_ = TapOffsets();
    distanTouchFalse = 0;
    tileOderSync_ = 0;
    cacheLastPosLimit = std::numeric_limits<float>::lowest();
    cacheForContinue = false;
    progressNotes_.clear();
    dicTouch_.clear();
    firstNote_ = nullptr;
    heatMap_.SetSongHeatMap(GlobalService::Instance().CurrentSongPlay()->id);
    SetupInGameData();
    noteCamera->Owner().SetLocalPosition(Vec3(0));
    startObj->ResetForNewGame();
    for (const auto& note : listNoteActive_) {
        if (note) PushToPool(*note);
    }
    listNoteActive_.clear();
    for (const auto& box : listBonusTiles_) {
        if (box) engine::Destroy(box->Owner());
    }
    listBonusTiles_.clear();
    noteTouchEffect_->OnGameReset();
}

void OlderTileField::SetupInGameData() {
    audio1->Setup();
    const auto& scenery = Play().currentThemes;
    if (scenery && scenery->perfectImg && scenery->perfectImg != perfectImage_) {
        if (perfectImage_) engine::Destroy(*perfectImage_);  // that of the scenery before
        perfectImage_ = scenery->perfectImg;
        perfectImage_->SetParent(perfectRoot.Get());
    }
    Play().ResetNewGame();
    const bool isSeen = Config().PERPECT_MODE && !offPerfect_ && Config().PERPECT_LINE;
    perfectRoot->SetLocalPosition({0, ShapeFactor() * Config().PERPECT_LOCATION, 0});
    if (!perfectImage_) return;
    perfectImage_->SetLocalPosition({0, ShapeFactor() * Config().PERPECT_LOCATION_Y_SPRITE, 0});
    perfectImage_->SetActive(isSeen);
}

// --- tiles

bool OlderTileField::HasOwnTiles() {
    const GlobalService& global = GlobalService::Instance();
    return global.actionPhaseThemes != "DEFAULT" && global.GetStylesTiles() != 0;
}

int OlderTileField::tileWidth() {
    constexpr std::array kNarrow{"BLUESKY", "WORLDCUP", "SUMMER", "POPULAR_2", "VALLEY", "ROCKCONCERT"};
    const bool isNarrow = !Config().useBackupGamePlay &&
                          std::ranges::find(kNarrow, GlobalService::Instance().actionPhaseThemes) != kNarrow.end();
    return isNarrow ? 270 : 272;
}

// A new tile in the theme's own look, or in the usual one when the theme has none.
template <class T>
T& OlderTileField::Pop(const engine::Ref<T>& usual) {
    const auto& scenery = Play().currentThemes;
    const T* own = variant_.meetsFinger && HasOwnTiles() && scenery ? scenery->template GetNoteStyle<T>() : nullptr;
    return *pool_.Take(own ? own->Owner() : usual->Owner(), lineRoot.Get()).template Get<T>();
}

void OlderTileField::PushToPool(NoteBase& note) {
    note.Rest();
    pool_.Return(note.Owner());
}

NoteBase& OlderTileField::Place(const NotePtr& note, const NotePlace& place) {
    const bool isLong = note->type == NoteDataType::Multi || note->type == NoteDataType::Dual_Multi;
    NoteBase& tile = isLong ? static_cast<NoteBase&>(Pop(noteMulti)) : Pop(noteSimple);
    tile.Setup(note, place);
    tile.globalIndex = globalIndexNote_;
    listNoteActive_.emplace_back(tile);
    if (!isLong && ShowsFriends()) friendPoint->GetFriendToShow(tile);
    return tile;
}

bool OlderTileField::ShowsFriends() const {
    return friendPoint && variant_.meetsFinger && !NoctaviaGameplayData::IsChallengeMode();
}
void OlderTileField::UpdateNewPointInProgressShowFriend() const {
    if (ShowsFriends()) friendPoint->UpdateProgress();
}

void OlderTileField::CreateNewNote(const NotePtr& note, NotePlace place) {
    ++globalIndexNote_;
    NoteBase& first = Place(note, place);
    if (!note->IsDual()) return ProgressRandomBonusBox(first);
    place.isSilentNote = true;
    place.indexColumn = NoctaviaGameplayData::GetIndexOfCouple(place.indexColumn);
    NoteBase& second = Place(note, place);
    first.dual_note_referen = second;
    second.dual_note_referen = first;
}

void OlderTileField::OnChangeTilesThems(const Message&) {
    listNoteActive_.clear();
    pool_.Clear();
    gameplay->PrepareNewGame();
}

// --- boxes: one at the first tile from each drawn place on

void OlderTileField::ActiveBonusBoxEvent() {
    isActiveBonusBox_ = variant_.meetsFinger && ConfigManager::Instance().GameConfigsFrb().isActiveBoxEvent;
    const auto& stars = Play().pointToNextStar;
    engine::Random& chance = engine::TheRandom();
    cacheIndexRandom_ = {chance.Int(0, stars[3]), chance.Int(stars[3], stars[4]), chance.Int(stars[4], stars[5])};
}

void OlderTileField::ProgressRandomBonusBox(NoteBase& note) {
    if (!isActiveBonusBox_ || boxSpawnwed_ >= cacheIndexRandom_.size()) return;
    if (note.globalIndex < cacheIndexRandom_[boxSpawnwed_]) return;
    ++boxSpawnwed_;
    auto& box = *engine::Copy(noteBonus->Owner(), lineRoot.Get()).Get<NoteBonus>();
    box.Follow(note);
    listBonusTiles_.emplace_back(box);
}

// --- a frame of the play

void OlderTileField::ProcessUpdate() {
    const auto seconds = static_cast<float>(engine::TheClock().delta);
    BeginSongOnTheLine();
    Play().timeInGamePlay += seconds;
    audio1->ProcessUpdate(seconds);
    MoveCamera(seconds);
    if (!CheckGameOver()) CheckNoteFinished();
}

void OlderTileField::MoveCamera(float seconds) {
    engine::Entity& camera = noteCamera->Owner();
    cacheDeltaMove = Play().cameraSpeed * seconds;
    camera.SetLocalPosition(camera.LocalPosition() + Vec3(0, cacheDeltaMove, 0));
}

// Each tile that has left the screen makes room for one more of the song.
void OlderTileField::CheckNoteFinished() {
    const float bottom = GetBottomPosition();
    std::vector<engine::Ref<NoteBase>> passed;
    for (const auto& note : listNoteActive_) {
        if (!note->isFinish) continue;
        if (bottom <= note->GetTopHeightForReset() || passed.size() >= variant_.mostRecycled) break;
        passed.push_back(note);
    }
    for (const auto& note : passed) {
        std::erase(listNoteActive_, note);
        const bool makesRoom = !note->isSilentNote, endsTurn = makesRoom && note->data->isLastNote;
        PushToPool(*note);
        if (makesRoom) gameplay->GenerateNextTile2();
        if (endsTurn) Start(WaitForLoopGame());
    }
}

// --- listening

void OlderTileField::PlayAutoGame() {
    gameplay->isListenThisSong = true;
    AnalyticsHelper::LogClickItem("Auto Play");
    startObj->Owner().SetActive(false);
    gameplay->OnStartGame();
}

}  // namespace game
