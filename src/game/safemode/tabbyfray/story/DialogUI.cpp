#include "game/safemode/tabbyfray/story/DialogUI.h"

#include "engine/motion/TweenValue.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Label.h"
#include "game/safemode/tabbyfray/story/DialogGroup.h"
#include "game/safemode/tabbyfray/story/DialogManager.h"
#include "game/ui/LocalizationData.h"

namespace game::tabbyfray {

void DialogUI::OnCreated() {
    if (!text) text = Owner().GetBelow<engine::Label>();
    Owner().GetOrAdd<engine::AudioSource>().SetVolume(soundVolume);
}
void DialogUI::SetContext(const Dialog& dialog) {
    currentText = dialog.context.empty() ? "" : LocalizationData::Get("tabbyfray." + dialog.context, dialog.context);
    isNpcDialog = dialog.isNpc;
    text->text.clear();
}
void DialogUI::OpenShow(const engine::Delegate<void()>& callback) {
    if (auto* source = Owner().Get<engine::AudioSource>(); source && isNpcDialog && npcSoundEffect) {
        source->SetClip(npcSoundEffect);
        source->Play();
    }
    Owner().SetLocalScale(engine::Vec3(0));
    engine::ScaleTo(Owner(), 1, scaleTime).OnComplete([this, callback] {
        StartTyping();
        if (callback) callback();
    });
}
void DialogUI::CloseShow(const engine::Delegate<void()>& callback) {
    typing_.End();
    text->text.clear();  // or the old words would stick out behind the next bubble
    engine::ScaleTo(Owner(), 0, scaleTime).OnComplete(callback);
}
// Whoever speaks may turn round, and his words must not.
void DialogUI::OnLateFrame() {
    engine::Entity* place = Owner().Parent();
    if (place && place->WorldScale().x < 0) place->SetLocalScale(place->LocalScale() * engine::Vec3(-1, 1, 1));
}

void DialogUI::StartTyping() {
    typing_.End();
    typing_ = Start(Type());
}
engine::Routine DialogUI::Type() {
    const auto isInLetter = [](char byte) { return (byte & 0xC0) == 0x80; };  // and not its first byte
    for (std::size_t end = 0; end < currentText.size();) {
        for (++end; end < currentText.size() && isInLetter(currentText[end]);) ++end;
        text->text = currentText.substr(0, end);
        co_await engine::Seconds(typingSpeed);
    }
}
void DialogUI::Tapped() {
    if (DialogManager* manager = DialogManager::instance()) manager->Advance();
}

}  // namespace game::tabbyfray
