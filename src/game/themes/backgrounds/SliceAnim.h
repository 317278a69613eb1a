#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class ScaleToFill;
class TileBase;

// A background in 16 by 9 slices. Each phase of a song rebuilds it slice by slice, so the new picture spreads like a
// wave. The slices are cut from the whole pictures as they are needed.
class SliceAnim : public engine::Component {
public:
    static constexpr int kRows = 16, kColumns = 9;

    std::vector<engine::Ref<engine::Sprite>> listMainSpr;  // by phase
    engine::Ref<engine::Sprite> feverBg;
    engine::Ref<engine::SpriteRenderer> mainSpr;  // the whole picture, behind the slices
    engine::Ref<engine::Entity> groupSlice;
    engine::Ref<ScaleToFill> scaleToFill;
    float delay = 0;
    float SquareAnimDuratrion = 1;  // seconds that one slice takes
    float decay = 10;               // distance that the wave makes in a second
    bool SquareScalingAnim = true;  // slices grow; else they fade in
    bool ElasticEasing = true;
    float timeShowBgAgain = 2.85f;  // until the whole picture is that of the new phase
    float timeChangeBg = 4;
    std::vector<int> mapIndexForBg{0, 0, 1, 2, 4};

    bool Initialized() const { return bInitialized; }
    int CurrentPhase() const { return curPhase; }
    void SetPhaseForBackup(int phase) { phaseBkup = phase; }  // comes when the fever is over

    void Init();
    void RunPhase(int indexPhase);
    void RunBgFeverMode(bool inFever);
    void RunNewMood(int indexPhase);
    void ChangeBackgroundColor(engine::Color color);
    void ChangeBgMainSprite(int idx);
    engine::Routine DelayChangeBG(float t, int idx);
    void CaclFakeDis(const TileBase& tile);  // waves begin at this tile from now on

    DESCRIBED(SliceAnim, listMainSpr, feverBg, mainSpr, groupSlice, scaleToFill, delay, SquareAnimDuratrion, decay,
              SquareScalingAnim, ElasticEasing, timeShowBgAgain, timeChangeBg, mapIndexForBg)

private:
    struct Slice {
        engine::Ref<engine::SpriteRenderer> renderer;
        float dis = 0;  // how far it is from where the wave begins
    };

    void OnCreated() override;
    void OnDestroyed() override;
    engine::Sprite* GetPhase(int phase) const;  // the picture of a phase; that of the first for an unknown one
    void ShowWhole(int phase) const;
    void PutOnSlices(engine::Sprite* picture);
    double RunWave(engine::Sprite* picture, float haste);  // answers when the last slice is done
    void Later(double seconds, std::function<void()> action);

    std::vector<Slice> slices_;  // row by row, from the top
    std::map<const engine::Sprite*, std::vector<engine::Ref<engine::Sprite>>> cut_;
    std::vector<engine::Tween> runningSequence;
    engine::Ease ease = engine::Ease::OutElastic;
    int phaseBkup = -1, curPhase = -1;
    bool bInitialized = false;
};

}  // namespace game
