#include "game/safemode/tabbyfray/bosses/SpinpawBossEnemy.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/bosses/BossAtkWarning.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/levels/GameObjHelper.h"
#include "game/safemode/tabbyfray/levels/MapManager.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/view/CameraShakeMgr.h"

namespace game::tabbyfray {

using enum E_EventType;
using engine::Vec3;

namespace {

constexpr float kSky = 20;
constexpr int kJustDropped = 7;  // the next step after the drop

Vec3 Step() { return PlayerMgr::Instance().MoveStepVector(); }
Vec3 Hero() { return PlayerMgr::Instance().PlayerPos(); }
void End(const engine::Ref<BossAtkWarning>& warning) {
    if (warning) engine::Destroy(warning->Owner());
}

}  // namespace

// ---------------------------------------------------------------- coming and going
void SpinpawBossEnemy::OnCreated() {
    Enemy::OnCreated();
    EventCenter::Instance().AddEventListener(E_Level_End, {this, &SpinpawBossEnemy::OnLevelEnd});
    EventCenter::Instance().AddEventListener<E_RhythmToAction>(E_Rhythm_Trigger,
                                                               {this, &SpinpawBossEnemy::OnRhythmEnd});
}
void SpinpawBossEnemy::OnFirstFrame() {
    _yPos = Owner().Position().y;
    _playerOffset.y = _yPos - Hero().y;
    if (anim) anim->SetInt("hp", character->currentHp);
    Owner().SetPosition(GoBackPos() - 2.0f * Step());
    MoveWithAnim(GoBackPos(), 1, [this] { Land(); }, true);
}
void SpinpawBossEnemy::OnDisabled() {
    EventCenter::Instance().RemoveEventListener(E_Level_End, {this, &SpinpawBossEnemy::OnLevelEnd});
    EventCenter::Instance().RemoveEventListener<E_RhythmToAction>(E_Rhythm_Trigger,
                                                                  {this, &SpinpawBossEnemy::OnRhythmEnd});
    End(_bottomWarning);
    End(_rightWarning);
}
void SpinpawBossEnemy::OnLevelEnd() {
    bossCanMove = false;
    for (const auto& made : {std::exchange(_createdMonster, nullptr), std::exchange(_createdObstacle, nullptr)}) {
        if (made) engine::Destroy(*made);
    }
}
Vec3 SpinpawBossEnemy::GoBackPos() const { return Hero() + _playerOffset; }

// ---------------------------------------------------------------- moves
void SpinpawBossEnemy::MoveWithAnim(Vec3 target, double duration, const Action& arrived, bool isPlaySound) {
    SetBool("isMove", true);
    if (isPlaySound) MusicMgr::Instance().PlaySound("spin_cry");
    _tweenerCore.Kill();
    _tweenerCore = engine::MoveTo(Owner(), target, duration).SetEase(engine::Ease::Linear).OnComplete([this, arrived] {
        SetBool("isMove", false);
        if (arrived) arrived();
    });
}
void SpinpawBossEnemy::Land() {
    SetTrigger("dropDown");
    CameraShakeMgr::Instance().CameraShake(Owner().Get<CameraImpulse>());
}
BossAtkWarning* SpinpawBossEnemy::Warn(const engine::Ref<engine::Entity>& original, int type) const {
    auto* warning = original ? engine::Copy(*original).Get<BossAtkWarning>() : nullptr;
    if (!warning) return nullptr;
    warning->SetWarningType(type);
    warning->SetWarning(true);
    return warning;
}

void SpinpawBossEnemy::OnRhythmEnd(E_RhythmToAction) {
    constexpr int kSteps = 17;
    if (!bossCanMove || isDead) return;
    const int step = _curStep;
    _curStep = (_curStep + 1) % kSteps;
    DoStep(step);
}
void SpinpawBossEnemy::DoStep(int step) {
    switch (step) {
        case 0:
        case 1:
        case 2:
        case 7:
        case 8:
        case 9: return Attack();
        case 3: return FlyUp();
        case 4: _bottomWarning = Warn(bottomWarningObj, 0); return;
        case 5:
            if (!_bottomWarning) return;
            _bottomWarning->SetInitialPosition();
            _bottomWarning->SetWarningType(2);
            return;
        case 6: return Drop();
        case 10: return GoToTheRight();
        case 12: End(_rightWarning); return MoveWithAnim(Owner().Position() - Vec3(20, 0, 0), 0.5, {}, true);
        case 16: return ComeBack();
        default: return;  // he waits in all other steps
    }
}

void SpinpawBossEnemy::Attack() {
    MoveWithAnim(
        {Hero().x, _yPos, Hero().z}, 1.5,
        [this] {
            Land();
            ++character->curStepNum;
        },
        true);
}
void SpinpawBossEnemy::FlyUp() {
    MoveWithAnim(Owner().Position() + Vec3(0, kSky, 0), 1.5, {}, true);
    if (_createdMonster || !createObj) return;
    _createdMonster = GameObjHelper::Instance().CreateObjToPlayer(*createObj, 1);
    const Vec3 place = _createdMonster->Position() + Vec3(5, 0, 0);
    _createdMonster->SetPosition(place + Vec3(0, kSky, 0));
    engine::MoveTo(*_createdMonster, place, 1).SetEase(engine::Ease::InQuad);
}
void SpinpawBossEnemy::Drop() {
    const float x = _bottomWarning ? _bottomWarning->Owner().Position().x : Hero().x;
    End(_bottomWarning);
    Owner().SetPosition({x, _yPos + kSky, 0});
    MoveWithAnim(
        {x, _yPos, 0}, 1.5,
        [this] {
            CameraShakeMgr::Instance().CameraShake(Owner().Get<CameraImpulse>(), {0, -0.6f, 0});
            SetTrigger("dropDown");
        },
        true);
}
void SpinpawBossEnemy::GoToTheRight() {
    Owner().SetPosition(GoBackPos());
    if (!_createdObstacle && obstacleObj) {
        _createdObstacle = GameObjHelper::Instance().CreateObjToPlayer(*obstacleObj, 2);
        _createdObstacle->SetPosition(_createdObstacle->Position() + Vec3(6, 0, 0));
    }
    MoveWithAnim(
        Owner().Position() - Vec3(10, 0, 0), 1,
        [this] { Owner().SetPosition({Hero().x + 4 * Step().x, Owner().Position().y, 0}); }, true);
    _rightWarning = Warn(rightWarningObj, 1);
}
void SpinpawBossEnemy::ComeBack() {
    SetBool("isDizzy", false);
    MoveWithAnim(
        Owner().Position() + 2.0f * Step(), 1,
        [this] {
            Owner().SetPosition(GoBackPos() - 2.0f * Step());
            MoveWithAnim(GoBackPos(), 1, [this] { Land(); }, false);
        },
        true);
}

// ---------------------------------------------------------------- what he runs into
void SpinpawBossEnemy::OnContactEnter(const engine::Contact& contact) {
    engine::Entity& other = contact.other.Owner();
    if (isDead) return;
    if (other.tag == "Player") HitHero();
    if (other.layer == kObstacles) HitObstacle(other);
}
void SpinpawBossEnemy::HitHero() {
    const auto goBack = [this] {
        if (!isDead) MoveWithAnim(GoBackPos(), 0.5, [this] { Land(); }, false);
    };
    if (_curStep == kJustDropped) {
        RhythmMgr::Instance().ShowPanelText(1305, true);
        engine::After(0.2, goBack).SetLife(*this);
        return;
    }
    if (!isHurt) RhythmMgr::Instance().ShowPanelText(1302, true);
    goBack();
}
void SpinpawBossEnemy::HitObstacle(engine::Entity& obstacle) {
    RhythmMgr::Instance().ShowPanelText(1306, true);
    SetBool("isDizzy", true);
    CameraShakeMgr::Instance().CameraShake(obstacle.Get<CameraImpulse>());
    SetTrigger("dropDown");
    MoveWithAnim(Owner().Position() + 0.7f * Step(), 0.5, {}, false);
    engine::Destroy(obstacle);
}

// ---------------------------------------------------------------- hurt and beaten
void SpinpawBossEnemy::OnGetDamage(engine::Ref<engine::Entity>) {
    isHurt = true;
    MusicMgr::Instance().PlaySound("spin_cry_Hurt");
    SetTrigger("hurt");
    if (anim) anim->SetInt("hp", character->currentHp);
}
void SpinpawBossEnemy::OnDie() {
    isDead = true;
    MapManager::Instance().CompleteCurLevel();  // the level ends with his last clip, but it is won now
    auto* hero = PlayerMgr::Instance().PlayerTrans();
    if (hero && hero->Get<Character>()) hero->Get<Character>()->SetAlways(true);  // so nothing hurts any more
    _tweenerCore.Kill();
    if (anim) anim->SetInt("hp", character->currentHp);
    SetTrigger("hurt");
    SetBool("isDizzy", false);
    RhythmMgr::Instance().ShowPanelText(1307, true);
}
void SpinpawBossEnemy::OnLevelEndAnimTrigger() {
    EventCenter::Instance().EventTrigger(E_Level_End);
    engine::Destroy(Owner());
}

}  // namespace game::tabbyfray
