#include "game/safemode/tabbyfray/run/RhythmCreateEnemy.h"

#include "engine/base/text/Format.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Sequence.h"
#include "engine/scene/Assets.h"
#include "engine/space/BoxCollider.h"
#include "engine/space/CapsuleCollider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/assets/PoolMgr.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/hero/Character.h"

namespace game::tabbyfray {
namespace {

constexpr int kAnyMonster = 2101, kOwnMoves = 2102;

std::string PictureOf(int picId) {
    const auto& paths = GameConstHelper::MonsterId2PicPathDic();
    if (const auto found = paths.find(picId); found != paths.end()) return found->second;
    engine::LogWarning(engine::Format("怪物id: {0}, 图片不存在", picId));
    return paths.at(kAnyMonster);
}
engine::Ref<engine::Sprite> Load(const std::string& address) {
    return engine::TheAssets().Load<engine::Sprite>(address);
}

}  // namespace

void RhythmCreateEnemy::OnCreated() {
    Enemy::OnCreated();
    _collider = Owner().Get<engine::CapsuleCollider>();
    _boxCollider = Owner().Get<engine::BoxCollider>();
    if (engine::Entity* look = Owner().Find("Look")) spriteRenderer = look->Get<engine::SpriteRenderer>();
    if (engine::Entity* arrow = Owner().Find("Arrow")) _srArrow = arrow->Get<engine::SpriteRenderer>();
}

void RhythmCreateEnemy::Init(int newPicId, int newCreateId, float moveSpeed, float newMoveTime) {
    picId = newPicId;
    createId = newCreateId;
    isLeft = picId % 2 == 1;
    spriteRenderer->sprite = Load(PictureOf(picId));
    _srArrow->sprite = Load(isLeft ? GameConstHelper::MonsterArrowLeft : GameConstHelper::MonsterArrowRight);
    _collider->SetEnabled(true);
    isDead = isHurt = false;
    const engine::Vec2 size = spriteRenderer->sprite->Size();
    _boxCollider->SetSize(size);
    _boxCollider->SetOffset((engine::Vec2(0.5f) - spriteRenderer->sprite->Facts().pivot) * size);
    _srArrow->Owner().SetLocalPosition({0, size.y / 2 + 0.5f, 0});
    moveTime = newMoveTime;
    normalSpeed = moveSpeed;
    timeCounter = 0;
    character->currentHp = 1;
    character->invulnerable = false;
    Owner().layer = isLeft ? kLeftMonster : kRightMonster;
    if (anim) {
        anim->SetBool("dead", false);
        anim->PlayFrom(std::to_string(isLeft || picId == kOwnMoves ? picId : picId - 1), 0);
    }
    return_.Kill();
    return_ = engine::After(moveTime, {this, &RhythmCreateEnemy::GoBack}).SetLife(*this);
}
void RhythmCreateEnemy::GoBack() {
    if (isDead) return;
    spriteRenderer->sprite = nullptr;
    PoolMgr::Instance().PushObj(Owner());
}

void RhythmCreateEnemy::OnFrame() {
    Enemy::OnFrame();
    if (isDead || timeCounter >= moveTime) return;
    const float delta = engine::TheClock().delta;
    Owner().SetPosition(Owner().Position() - engine::Vec3(normalSpeed * delta, 0, 0));
    timeCounter += delta;
}
void RhythmCreateEnemy::OnContactEnter(const engine::Contact& contact) {
    if (&contact.own != _collider.Get() || isDead || contact.other.Owner().layer != kPlayerLayer) return;
    if (auto* hero = contact.other.Owner().Get<Character>()) hero->GetDamage(1, Owner());
}

void RhythmCreateEnemy::OnDie() {
    if (isDead) return;
    EventCenter::Instance().EventTrigger<engine::Ref<RhythmCreateEnemy>>(E_EventType::E_Rhythm_Monster_Dead, *this);
    SetBool("dead", true);
    _srArrow->sprite = nullptr;
    isDead = true;
}
void RhythmCreateEnemy::DestroyAfterAnimation() {
    SetBool("dead", false);
    if (anim) anim->Play("Idle");
    spriteRenderer->sprite = nullptr;
    return_.Kill();
    PoolMgr::Instance().PushObj(Owner());
}

}  // namespace game::tabbyfray
