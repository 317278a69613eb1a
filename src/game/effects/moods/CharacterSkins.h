#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Asset.h"
#include "game/kit/signals/Listener.h"
#include "game/tiles/short/TileShort.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

struct CharacterSkin {
    std::string characterName;
    engine::Ref<engine::Sprite> headNormal, bodyNormal, headTapped, bodyTapped;
    DESCRIBED(CharacterSkin, characterName, headNormal, bodyNormal, headTapped, bodyTapped)
};

class CharacterSkinSet : public engine::Asset {
public:
    std::vector<CharacterSkin> skins;
    const CharacterSkin* GetSkinByIndex(int index) const;  // the first for an index outside; null when there is none
    DESCRIBED(CharacterSkinSet, skins)
};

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

// A short tile with a head and a body, which wears the current skin and is squashed when it is hit.
class TileCharacter : public TileShort {
public:
    engine::Ref<engine::SpriteRenderer> headRenderer, bodyRenderer;
    float effectDuration = 0.3f;
    engine::Color flashColor;
    float headSquashMultiplier = 0.8f, headStretchMultiplier = 1.1f;
    float bodySquashMultiplier = 0.9f, bodyStretchMultiplier = 1.05f, bodyFlashOpacity = 0.7f;

    void Setup(const NotePtr& note, const Place& place) override;
    void DoHitEffect(Vec3 worldPosition) override;
    DESCRIBED(TileCharacter, headRenderer, bodyRenderer, effectDuration, flashColor, headSquashMultiplier,
              headStretchMultiplier, bodySquashMultiplier, bodyStretchMultiplier, bodyFlashOpacity)

private:
    void OnFirstFrame() override;
    void ApplySkin();
    void Wear() const;

    std::optional<CharacterSkin> currentSkinForThisTile;
    bool hasBeenHit = false;
    engine::Tween hitSequence;
};

}  // namespace game
