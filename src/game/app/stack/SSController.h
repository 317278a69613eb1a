#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/base/math/Math.h"
#include "engine/base/types/Any.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace game {

class SSController;
using SSCallBackDelegate = engine::Delegate<void(SSController&)>;
using NoParamCallback = engine::Delegate<void()>;

// What is heard while a screen is on top.
enum class Bgm : int {
    NONE = 0,    // silence
    SAME = 1,    // what the screen before played
    PLAY = 2,    // music of its own
    CUSTOM = 3,  // it sees to that itself
};
DESCRIBED_ENUM(Bgm, NONE, SAME, PLAY, CUSTOM)

// Leads a screen or popup that is a scene of its own. It is told when the scene stack opens, covers and closes it:
//
//     opened    OnSet(data), its show motion, OnFocus(true), OnShow
//     covered   OnFocus(false), and OnFocus(true) when it is on top again
//     closed    OnFocus(false), OnHide, its hide motion
//
// OnEnableFS comes whenever it becomes active, the first time with its first frame, and so after OnSet.
class SSController : public engine::Component {
public:
    // For whoever opens the scene: each is called once.
    SSCallBackDelegate OnActive, OnDeactive;

    Bgm BgmType = Bgm::NONE;
    std::string BgmName;
    std::string CurrentBgm;               // set by the scene stack
    bool IsCache = true;                  // kept for the next time it is opened
    bool shouldChangeCanvasOrder = true;  // the scene stack sorts its cameras and canvases
    bool IsStarted = false;               // its first frame has come
    bool IsClosing = false;               // true from OnClose until it is opened again
    engine::Vec3 DefaultPosition{0};      // where the scene stack puts the root; it may change x
    struct OverrideCameraDepth {
        engine::Ref<engine::Camera> cam;
        int depth = 0;
        DESCRIBED(OverrideCameraDepth, cam, depth)
    };
    OverrideCameraDepth OverrideCamDepth;  // replaces the depth that the scene stack gives this camera

    virtual void OnStartWithoutSceneManager() {}
    virtual void OnEnableFS() {}
    virtual void OnSet(const engine::Any& /*data*/) {}
    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void OnFocus(bool /*isFocus*/) {}
    virtual void OnKeyBack();
    virtual void OnClose();
    virtual void OnBackScene();  // to the screen before this one

    DESCRIBED(SSController, BgmType, BgmName, IsCache, shouldChangeCanvasOrder, DefaultPosition, OverrideCamDepth,
              OnKeyBack, OnClose, OnBackScene)

protected:
    // Overrides must call the base class.
    void OnFirstFrame() override;
    void OnEnabled() override;
};

}  // namespace game
