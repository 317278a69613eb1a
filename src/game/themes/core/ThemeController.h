#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class JudgementLine;
class ScaleToFill;
class SignalBus;
class ThemeConfig;
class TileBase;
class TileSet;
class TileStart;
class VisualState;
struct Message;
struct ReplaySignal;

enum class ChorusVFXId : int { Default = 0, None = 1 };
DESCRIBED_ENUM(ChorusVFXId, Default, None)

// The root of a theme: all that the play shows around its tiles, and the templates of those. It builds lanes and line
// when it is created and changes its background with the song's moods. Whatever part it lacks is skipped.
class ThemeController : public Listener, public Injected<ThemeController> {
public:
    using Objects = std::vector<engine::Ref<engine::Entity>>;
    using Sprites = std::vector<engine::Ref<engine::Sprite>>;

    static constexpr const char* BG_MAIN = "bgMain";
    static constexpr const char* PERFECT_AREA = "PerfectArea";
    static constexpr int SAMPLE_TEXTURE_SIZE = 4;
    static engine::Event<float>& OnSetupThemeComplese();  // the width that the background fills

    // --- tiles
    bool isDark = false;  // tiles come in their dark variants
    engine::Ref<TileSet> tileSet;
    std::vector<engine::Ref<TileBase>> tiles;
    engine::Ref<TileStart> tileStart;
    engine::Ref<engine::Sprite> spriteLose, icon;
    bool canSwitchTileSet = true;
    ChorusVFXId chorusId = ChorusVFXId::Default;
    bool usingChorusTile = false;

    // --- lines
    engine::Ref<engine::Entity> perfectImg;  // a placeholder until the first frame, then the judgement line
    engine::Ref<JudgementLine> _judgementLine;
    engine::Ref<engine::Entity> prefabVerticalLine;
    Objects normalLine, feverLine;
    bool shouldSwitchLine = false;  // fever swaps the lines between lanes rather than tinting the background

    // --- background
    engine::Ref<ScaleToFill> scale;
    engine::Ref<engine::SpriteRenderer> bgSprite;
    Sprites moodChangeBgs;
    std::vector<int> mapIndexForBg{0, 1, 2, 3, 4};  // from the mood to its background
    float timeChangeBg = 0.1f;                      // seconds after the mood
    engine::Ref<VisualState> stateEffect;
    engine::Ref<engine::Entity> snowLayer, snowflakePrefab, perfectLineObject;

    void Construct(Container& resolver, SignalBus* signalBus);

    TileSet* GetTileSet();
    virtual const Sprites& GetBackgroundSprites() const { return moodChangeBgs; }
    const Sprites& GetBackgrounds() const { return moodChangeBgs; }
    bool IsFullBackground() const { return moodChangeBgs.size() > 4; }
    engine::Entity* CustomMoodObjectPrefab() const { return _customMoodObjectPrefab.Get(); }
    ThemeConfig* GetThemeConfig() const;  // null when it has none

    virtual void ShowBlurBG(const engine::Delegate<void()>& completed);
    virtual void ChangeBgMainSprite(int idx);
    virtual int ValidateMoodIndex(int index) const { return MapMood(index, moodChangeBgs.size()); }
    void ChangeMoodColor(int idx) const;
    static bool IsLaneSeparatorsHidden();

    DESCRIBED(ThemeController, isDark, tileSet, tiles, tileStart, spriteLose, icon, canSwitchTileSet, chorusId,
              usingChorusTile, perfectImg, _judgementLine, prefabVerticalLine, shouldSwitchLine, scale, bgSprite,
              moodChangeBgs, mapIndexForBg, timeChangeBg, stateEffect, snowLayer, snowflakePrefab, perfectLineObject,
              _customMoodObjectPrefab)

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnEnabled() override;

    virtual void InitThemeVisual();
    virtual void ReplacePerfectAreaVisual();
    virtual void OnReplay(const ReplaySignal& signal);
    virtual void OnSyncLineChanged(const Message& message);
    virtual void OnChangeActionPhase(const Message&) {}  // its data: stars and crowns so far, 1 to 6
    virtual void OnMoodChange(const Message& message);
    virtual engine::Routine DelayChangeBG(float t, int idx);

    void ShowMood(int mood);                         // by slices where there are some, else after the delay
    int MapMood(int mood, std::size_t count) const;  // what lies outside becomes any of them
    void AnnounceBackground(int index) const;
    bool HasBackground() const;  // says in the log when not
    bool IsLineReplaced() const { return isLineReplaced_; }

private:
    engine::Entity& Instantiate(const engine::Entity& source, engine::Entity* parent) const;
    Objects MakeLaneLines(const engine::Entity& source) const;
    void MakeFeverLines();
    void MakeSnow() const;
    void PutLineInPlace() const;
    void SetupMoodChangeColors();
    void OnFeverModeActivate(const Message& message);
    void OnCreativeThemeChange(const Message& message);

    engine::Ref<engine::Entity> _customMoodObjectPrefab;
    std::vector<engine::Color> _moodChangeColors;
    engine::Ref<engine::Sprite> _spriteBgInitial;
    Container* _resolver = nullptr;
    SignalBus* _signalBus = nullptr;
    bool isLineReplaced_ = false, showsFeverLines_ = false;
};

}  // namespace game
