#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "game/safemode/vellotap/notes/NoteBase.h"

namespace game::vellotap {

// A caterpillar: its head stays on the tap line while the body is drawn through it, for as long as it is held.
class LongNote final : public NoteBase {
public:
    engine::Ref<engine::Entity> _head;
    engine::Ref<engine::SpriteRenderer> _sprBody;  // hangs from its tail
    engine::Ref<CheckHitNote> _checkHitNote;
    std::map<NoteLane, engine::Ref<engine::Sprite>> _dictSpriteBodyEnemy;
    std::map<NoteLane, engine::Ref<engine::Particles>> _dictPart;  // lights shown while it is held, by lane
    std::map<NoteLane, engine::Ref<engine::Entity>> _dictHeadPart, _dictEndPart;

    CheckHitNote& GetCheckHitNote() const override { return *_checkHitNote; }
    void Setup(const NoteRef& data) override;
    void OnHit() override;  // called in each frame while it is held
    void OnHitEnd();        // the finger has let go
    void OnMiss() override;
    DESCRIBED(LongNote, _head, _sprBody, _checkHitNote, _dictSpriteBodyEnemy, _dictPart, _dictHeadPart, _dictEndPart)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Step() override;
    void SetLongNote();
    void HandleHitEnd();
    void SetLengthBody(float lengthNote, bool init);
    void SetPosYBody(float y) { _sprBody->Owner().SetLocalPosition({0, y, 0}); }
    void SetPosYHead(float y) { _head->SetLocalPosition({0, y, 0}); }
    void SetOpacityMaterialBody(float value);
    void ShowHold(bool on);
    void EndPrompts();
    bool _isHitEnd = false;
    engine::Ref<engine::Material> _material;
};

}  // namespace game::vellotap
