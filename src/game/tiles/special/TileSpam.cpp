/*
 * Carries a spam note through its phases, which are told apart by flags. OnFrame opens the tap
 * phase once the tile drops below the top marker. OnLateFrame moves it from the scrolling field to
 * the core's rig when it reaches the line, then adds up the seconds. It is the time running out
 * that ends the tile, not the number of taps; then Explode plays the burst, returns the tile to
 * the field and completes the hit. A lost game puts a waiting tile back where it met the line.
 */
#include "game/tiles/special/TileSpam.h"

#include "engine/base/math/Numbers.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/particles/Particles.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/SongSessionId.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/SongMoods.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/TileSignals.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kMillisecond = 0.001f;
constexpr float kIdleScale = 1.1f;
constexpr double kIdleScaleSeconds = 0.1;

float TileSeconds() { return GamePlayCore::Instance().Song().noteTimeUnit * kMillisecond; }

void Play(const engine::Ref<engine::Particles>& effect) {
    if (effect) effect->Restart();
}
void Clear(const engine::Ref<engine::Particles>& effect) {
    if (!effect) return;
    effect->Stop();
    effect->Clear();
}

}  // namespace

void TileSpam::OnCreated() {
    TileBase::OnCreated();
    field_ = Owner().Parent();
}

void TileSpam::OnEnabled() {
    core_ = GamePlayCore::Instance();
    Listen(*core_, core_->OnGameEndClickWrong, {this, &TileSpam::OnLostByClick});
    Listen(*core_, core_->OnGameEndTileGoOutOfScreen, {this, &TileSpam::OnLost});
    Listen(*core_, core_->OnLoseGame, {this, &TileSpam::GoBackToItsNote});
    Listen(*core_, core_->OnContinueGame, {this, &TileSpam::OnPlayGoesOn});
    Listen(*core_, core_->OnAudioResume, {this, &TileSpam::OnPlayGoesOn});
    Listen<ReplaySignal>(_signalBus, {this, &TileSpam::OnReplay});
}

void TileSpam::OnDisabled() {
    StopIdle();
    StopListening();
}

void TileSpam::Setup(const NotePtr& note, const Place& place) {
    // Comes first: a routine left from the last note must not act on the new one, and the local x
    // set below is meant relative to the field.
    ReturnToField();
    TileBase::Setup(note, place);
    SetSize(place.sizeX, place.sizeY);
    Owner().SetPosition({startX, startY, Position().z});
    const Vec3 local = Owner().LocalPosition();
    Owner().SetLocalPosition({0, local.y, local.z});  // the middle of the field
    engine::TheTweens().Kill(*sprite);
    sprite->color.a = 1;
    sprite->SetEnabled(ignoreFeverMess || !feverSprite || !feverSprite->Enabled());
    if (mainLook) mainLook->SetActive(true);
    if (endHitEffect) endHitEffect->SetPosition({endHitEffect->Position().x, GetYTop(), 0});
    CalculateTapRequirements();
    _currentTapCount = 0;
    _currentElapsedTime = 0;
    _isDurationExpired = _isInTapPhase = isOnLine_ = false;
    ShowCount();
}

void TileSpam::CalculateTapRequirements() {
    // With 250 ms tiles, a 1.5 s note, a cutoff of 1 and a SpamAmount of 2, the tile lasts 1.25 s,
    // which is 5 tiles and 10 taps. A tile time of zero gives no taps instead of a division by
    // zero.
    const float tile = TileSeconds();
    _maxDuration = noteData->duration - tile * static_cast<float>(_noteTimeUnitCutoffCount);
    const int tiles = tile > 0 ? engine::RoundToInt(_maxDuration / tile) : 0;
    _maxTapCount = Singleton::FeatureConfig().SpamNote.Config().SpamAmount * tiles;
}

void TileSpam::ShowCount() const {
    if (!_tapCountText) return;
    _tapCountText->text = std::to_string(MissingTaps());
    // Before the first tap the number shows whatever it is; later it goes at zero, and in any case
    // once the time is up.
    _tapCountText->Owner().SetActive(!_isDurationExpired && (_currentTapCount == 0 || MissingTaps() > 0));
}

void TileSpam::SetSize(float sizeX, float sizeY) {
    TileBase::SetSize(sizeX, sizeY);
    TovHelpers::SetSizeX(*sprite, _scaleX * sizeX);
    // The width alone decides the picture's scale: x is copied to y, so sizeY does not stretch it.
    const float scale = sprite->Owner().LocalScale().x;
    sprite->Owner().SetLocalScale({scale, scale, 0});
}

// --- on its way to the line

void TileSpam::OnFrame() {
    const engine::Ref<engine::Entity>& top = GamePlayCore::Instance().top;
    if (_isInTapPhase || _isDurationExpired || !noteData || Position().y >= top->Position().y) return;
    _isInTapPhase = true;
    // The flag keeps a second endless pulse from starting on top of a running one.
    if (std::exchange(isIdle_, true)) return;
    Play(_idleVFX);
    engine::ScaleTo(Owner(), kIdleScale, kIdleScaleSeconds)
        .SetEase(engine::Ease::InOutSine)
        .SetLoops(-1, engine::LoopKind::Yoyo);
}

void TileSpam::StopIdle() {
    if (!std::exchange(isIdle_, false)) return;
    if (_idleVFX) _idleVFX->Stop();
    engine::TheTweens().Kill(Owner());
    // The pulse may have been cut off anywhere between 1 and 1.1.
    Owner().SetLocalScale(Vec3(1));
}

void TileSpam::OnLateFrame() {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (reachedSyncThisFrame && !isOnLine_) StayOnScreen();
    // Time stands still while the core is not playing, so a pause takes nothing from the note.
    if (!isOnLine_ || _isDurationExpired || !core.isPlaying) return;
    _currentElapsedTime += engine::TheClock().smoothDelta;
    if (_currentElapsedTime < _maxDuration) return;
    _isDurationExpired = true;
    // Taps clear this flag, so it is set here for good; it also ends the loop in TapByItself.
    isHit = true;  // however often it was tapped
    TriggerFinalHitEffect();
}

void TileSpam::StayOnScreen() {
    const GamePlayCore& core = GamePlayCore::Instance();
    isOnLine_ = true;
    StopIdle();
    // Kept before the tile joins the rig, as GoBackToItsNote needs the spot where it left the
    // field.
    placeOfNote_ = Position();
    Owner().SetParent(&core.Rig());
    if (core.isAutoPlay) tapping_ = StartStep(TapByItself());
}

// A lost play goes on from the note of its lowest tile, and the field scrolls back to wherever that tile stands.
void TileSpam::GoBackToItsNote() {
    // A tile that has not reached the line, or has already run out, is left alone. For the others
    // the time starts over but the taps made so far still count. Clearing the flags lets
    // OnLateFrame stop the tile at the line once more.
    if (!isOnLine_ || _isDurationExpired) return;
    ReturnToField();
    Owner().SetPosition(placeOfNote_);
    isOnLine_ = reachedSync = reachedSyncThisFrame = false;
    _currentElapsedTime = 0;
}

void TileSpam::ReturnToField() {
    // Both routines end before the move, or a late Explode could complete the hit of a tile that
    // has been set up again.
    tapping_.End();
    exploding_.End();
    if (field_ && Owner().Parent() != field_.Get()) Owner().SetParent(field_.Get());
}

// --- taps

void TileSpam::Hit(Vec3 worldPosition) {
    if (!_isInTapPhase) return;
    TileBase::Hit(worldPosition);
    TrackTapCount(worldPosition);
}

void TileSpam::TrackTapCount(Vec3 tapWorldPosition) {
    if (_currentTapCount == 0) LogTaps("song_spam_note_click");
    ++_currentTapCount;
    isHit = false;  // the next one counts, too
    ShowCount();
    Play(_onTapVFX);
    PlaySFX(_tapSFX);
    if (_signalBus) _signalBus->Fire(SpamNoteCameraZoomSignal{tapWorldPosition});
    if (_currentTapCount >= _maxTapCount) LogTaps("song_spam_note_finish");
}

void TileSpam::LogTaps(const char* event) const {
    const ConfigSongDataItem& song = GamePlayCore::Instance().Song();
    AnalyticsHelper::LogPairs(event, {{"song_session_id", SongSessionId()},
                                      {"song_last_note", TheCounter().tile_hit},
                                      {"song_id", song.IdToString()},
                                      {"song_name", song.songName}});
}

void TileSpam::PlaySFX(const MoodChangeTapAudioData& sound) const {
    sound.PlayAt(SongMoods::Instance().CurrengSongAVGdB() + sound.bsOffset);
}

engine::Routine TileSpam::TapByItself() {
    // Spreads the wanted taps over the whole time: 10 taps in 1.25 s make one every 0.125 s at a
    // multiplier of 1. The lower bound of 1 avoids dividing by zero.
    const float pause = _autoTapIntervalMultiplier * _maxDuration / static_cast<float>(std::max(1, _maxTapCount));
    while (_isInTapPhase && !isHit && GamePlayCore::Instance().isAutoPlay) {
        Hit(Position());
        co_await engine::Seconds(pause);
    }
}

// --- its end

void TileSpam::TriggerFinalHitEffect() {
    if (feverSprite) feverSprite->color.a = 0;
    sprite->color.a = 0;
    SetEnableHitbox(false);
    if (mainLook) mainLook->SetActive(false);
    // _isDurationExpired is already set, so this hides the number.
    ShowCount();
    Clear(_idleVFX);
    Clear(_onTapVFX);
    exploding_ = StartStep(Explode());
}

engine::Routine TileSpam::Explode() {
    if (_signalBus) _signalBus->Fire(SpamNoteCameraShakeSignal());
    Play(_finalExplosionVFX);
    PlaySFX(_explosionSFX);
    co_await engine::Until([this] { return !_finalExplosionVFX || !_finalExplosionVFX->Alive(); });
    _isInTapPhase = false;
    // ReturnToField would not do here, since it ends exploding_, the very routine that is running.
    if (field_) Owner().SetParent(field_.Get());
    OnHitCompleted();
}

void TileSpam::OnLost(TileBase& tile) {
    // Another kind of tile ended the game, so this one takes no touches until OnPlayGoesOn; a lost
    // spam tile leaves the hitbox on.
    if (tile.noteData && tile.noteData->type != NoteDataType::Spam) SetEnableHitbox(false);
}

void TileSpam::OnReplay(const ReplaySignal&) {
    StopIdle();
    _isInTapPhase = false;
}

void TileSpam::OnUnused() {
    ReturnToField();
    _isInTapPhase = false;
    Clear(_finalExplosionVFX);
}

}  // namespace game
