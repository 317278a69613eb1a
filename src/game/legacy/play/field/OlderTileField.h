#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Pool.h"
#include "game/charts/NoteData.h"
#include "game/kit/bus/MessageBus.h"
#include "game/legacy/InGameUIControllerSyncOp3.h"
#include "game/legacy/play/OlderVariant.h"
#include "game/legacy/play/field/SongHeatMap.h"
#include "game/legacy/play/field/TapOffsets.h"
#include "game/legacy/play/tiles/NoteBase.h"
#include "game/tiles/older/NoteTouchEffect.h"

namespace engine {
class Particles;
}

namespace game {

class EventBoxInGameController;
class NoctaviaGameplayData;
class NoctaviaSoundControlSyncOp3;
class NoteBonus;
class NoteDie;
class NoteMultiSyncOp3;
class NoteSimpleSyncOp3;
class NoteStartSyncOp3;
class ProgessFriendPoint;
class ZivuzEzuvazediGamePlaySyncOp3;
struct GameConfigModel;

// The field of the older play scene. Tiles lie on its lanes, 272 units each, and the camera rises past them. The song
// is heard in stretches, one for each tile that is tapped, so the player leads it; who taps higher or lower than the
// tiles want finds the coming ones moved to meet the finger.
class OlderTileField final : public InGameUIControllerSyncOp3 {
public:
    // --- the scene
    engine::Ref<engine::Camera> noteCamera;
    engine::Ref<NoteTouchEffect> touchEffect;  // the light on held tiles; like the tiles below it is a template
    engine::Ref<NoteSimpleSyncOp3> noteSimple;
    engine::Ref<NoteMultiSyncOp3> noteMulti;
    engine::Ref<NoteBonus> noteBonus;
    engine::Ref<NoteDie> noteDie;
    engine::Ref<engine::Entity> lineRoot, perfectRoot, pointStartLine;
    engine::Ref<engine::Entity> topRightLocation;  // comes to the upper edge of the screen
    engine::Ref<engine::Particles> effectPerfect;  // the earlier variant's, for held tiles
    engine::Ref<NoteStartSyncOp3> startObj;
    engine::Ref<EventBoxInGameController> boxController;
    engine::Ref<ProgessFriendPoint> friendPoint;
    engine::Ref<NoctaviaSoundControlSyncOp3> audio1;
    engine::Ref<ZivuzEzuvazediGamePlaySyncOp3> gameplay;

    engine::Event<int> onTappedNote;  // its judgement
    engine::Event<> onMiss;

    // --- for the logic of the play
    void Setup();
    void ResetForNewGame();
    void ProcessUpdate();
    void OnProcessInputControl();
    void CreateNewNote(const NotePtr& note, NotePlace place);
    void ResetPosContinue();
    void ActiveBonusBoxEvent() override;
    const NoteBase* GetLastNoteActive() const {
        return listNoteActive_.empty() ? nullptr : listNoteActive_.back().Get();
    }
    NoteBase* GetLastNoteCanTouch() const;  // the one whose turn it is
    void UpdateNewPointInProgressShowFriend() const;
    const std::vector<engine::Ref<NoteBase>>& ActiveNotes() const { return listNoteActive_; }
    const OlderVariant& Variant() const { return variant_; }

    // --- for the tiles
    static bool HasOwnTiles();  // the theme brings some, and they are wanted
    static int tileWidth();
    void IncreasePressSuccess(const NoteData& note);
    void IncreasePressSuccessSync(const NoteData& note, engine::Vec3 touchPos);
    void PlaySound(const NoteBase& note, const TouchCover& touch);
    void HoldBy(const TouchCover& touch, NoteMultiSyncOp3& note);
    void ReleaseLight(NoteMultiSyncOp3& note);

    // --- heights, in units of the field
    float GetBottomPosition() const;
    float GetTopPositionY() const;
    engine::Vec3 GetPerfectLocation() const;
    engine::Vec3 GetRootPositionHit(const TouchCover& touch) const;

    void ForceStopSound() const;
    void FadeOutSound() const;
    // Counts tiles as tapped once the song has come to them. The second only tells the log how far it has come.
    engine::Routine WaitForPressSilentTiles(NoteList notes);
    engine::Routine WaitForPressSilentTiles2(NoteList notes) const;
    void WaitForFirstNote();  // the next tile begins the song by itself, where the variant wants it so
    void PlayAutoGame();      // the song plays itself, without points

    float distanTouchFalse = 0;     // by which all coming tiles are moved
    float cacheLastPosLimit = 0;    // nothing is placed below this
    float cacheDeltaMove = 0;       // of the camera in this frame
    bool cacheForContinue = false;  // later taps are compared with the next one, not with those before
    bool gameStarted = false, canTouch = false;

    DESCRIBED(OlderTileField, noteCamera, touchEffect, noteSimple, noteMulti, noteBonus, noteDie, lineRoot, perfectRoot,
              pointStartLine, topRightLocation, effectPerfect, startObj, boxController, friendPoint, audio1, gameplay,
              PlayAutoGame)

private:
    static NoctaviaGameplayData& Play();
    static const GameConfigModel& Config();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAppPaused() override { ForceStopSound(); }
    engine::Vec3 ToField(engine::Vec3 world) const;
    static float ShapeFactor();  // 1 on a 9:16 screen, more on a taller one

    // --- tiles
    template <class T>
    T& Pop(const engine::Ref<T>& usual);
    NoteBase& Place(const NotePtr& note, const NotePlace& place);
    void PushToPool(NoteBase& note);
    void SetupInGameData();
    void OnChangeTilesThems(const Message& message);
    void ProgressRandomBonusBox(NoteBase& note);
    bool ShowsFriends() const;
    void MoveCamera(float seconds);
    void CheckNoteFinished();

    // --- touches: FieldTouches.cpp
    void ProcessControlTouch(const TouchCover& touch);
    void Touch(const TouchCover& touch);
    engine::Entity* FindTouched(engine::Vec3 world) const;
    bool CanTouchNote(const NoteBase& note) const;
    void PressNote(NoteBase& note, const TouchCover& touch);
    void NoteInHeatMap(const TouchCover& touch);
    void OnHoldTouch(const TouchCover& touch);
    void ResetTouch(const TouchCover& touch);
    NoteBase* FindWronglyPressed(engine::Vec3 place) const;

    // --- meeting the finger: FieldSync.cpp
    void MoveUp(float delta);
    void MoveDown(float delta);
    static void AvoidLaneOf(const NoteBase& before, NoteBase& note);
    void SetReference(float y);

    // --- the earlier variant's: FieldSound.cpp
    float VolumeOf(const TouchCover& touch) const;
    void PlayStretch(const NoteData& note, float volume) const;
    void BeginSongOnTheLine();
    void SetEffectPerfect(const NoteBase& note, int mode) const;

    // --- turns and ends: FieldCourse.cpp
    bool IsLongGone(const NoteData& note) const;
    bool CheckGameOver();
    engine::Routine WaitForLoopGame();
    engine::Routine StopAudioSong(float duration);
    void GameOverByPressWrong(engine::Vec3 place, NoteBase& note);
    engine::Routine RoutineGameOverByPressWrong();
    engine::Routine RoutineGameOverByMissing(engine::Ref<NoteBase> missed);
    void EndInMusic();
    void GenerateNoteDie(engine::Vec3 place, const NoteBase& note) const;

    OlderVariant variant_;
    TapOffsets offsets_;
    bool offPerfect_ = false;  // an A/B test: every tap is perfect
    engine::Pool pool_;
    std::vector<engine::Ref<NoteBase>> listNoteActive_;  // in the order of the song
    std::optional<NoteTouchEffectManagement> noteTouchEffect_;
    std::map<int, engine::Ref<NoteMultiSyncOp3>> dicTouch_;  // what each finger holds
    std::set<int> progressNotes_;                            // those of this turn that were counted
    int tileOderSync_ = 0;                                   // the last one that was tapped in this turn
    float reference_ = 0;                                    // where the first tap of this turn was, above the camera
    engine::Ref<engine::Entity> perfectImage_;
    MessageSubscriptions messages_;

    int globalIndexNote_ = -1;
    bool isActiveBonusBox_ = false;
    std::size_t boxSpawnwed_ = 0;  // three at most, however often the scene is played
    std::vector<int> cacheIndexRandom_;
    std::vector<engine::Ref<NoteBonus>> listBonusTiles_;

    engine::Ref<NoteBase> firstNote_;  // begins the song by itself
    bool isFirstHeard_ = false;
    SongHeatMap heatMap_;
};

}  // namespace game
