#pragma once
#include "game/effects/moods/CharacterSkin.h"
#include "game/kit/signals/Listener.h"

namespace game {

class CharacterSkinSet;
struct CharacterSkin;

// Goes on to the next character skin with every change of mood. A scene has at most one.
class SkinManager : public Listener {
public:
    engine::Ref<CharacterSkinSet> skinSet;
    int currentSkinIndex = 0;
    engine::Event<> OnSkinChanged;

    static SkinManager* Instance();
    const CharacterSkin* GetCurrentSkin() const {
        return skinSet ? skinSet->GetSkinByIndex(currentSkinIndex) : nullptr;
    }
    void ResetSkinCycle();
    DESCRIBED(SkinManager, skinSet, currentSkinIndex)

private:
    void OnCreated() override;
    void OnEnabled() override { Listen(MessageBusType::MoodChange, {this, &SkinManager::OnMoodChange}); }
    void OnMoodChange(const Message&);
};

}  // namespace game
