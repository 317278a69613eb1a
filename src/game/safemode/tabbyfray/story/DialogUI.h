#pragma once
#include "engine/scene/Entity.h"
#include "engine/sound/Clip.h"
#include "engine/time/Routine.h"

namespace engine {
class Label;
}  // namespace engine

namespace game::tabbyfray {

struct Dialog;

// A speech bubble. It grows, types its line, and shrinks again.
class DialogUI final : public engine::Component {
public:
    engine::Ref<engine::Label> text;  // the first label below, unless it is set
    float scaleTime = 0.5f;
    float typingSpeed = 0.05f;  // seconds a letter
    float soundVolume = 0.8f;
    engine::Ref<engine::Clip> npcSoundEffect;
    void SetContext(const Dialog& dialog);
    void OpenShow(const engine::Delegate<void()>& callback);
    void CloseShow(const engine::Delegate<void()>& callback);
    void StartTyping();
    void Tapped();
    DESCRIBED(DialogUI, text, scaleTime, typingSpeed, soundVolume, npcSoundEffect, Tapped)

private:
    void OnCreated() override;
    void OnLateFrame() override;
    engine::Routine Type();
    std::string currentText;
    bool isNpcDialog = false;
    engine::Started typing_;
};

}  // namespace game::tabbyfray
