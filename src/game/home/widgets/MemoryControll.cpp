/*
 * Rewrites one label each frame with a smoothed frame rate, heap figures in mebibytes and the file
 * names of two configured URLs.
 */
#include "engine/base/text/Format.h"
#include "engine/host/Memory.h"
#include "engine/ui/Label.h"
#include "game/app/GameSettingInitial.h"
#include "game/liveops/content/RemoteFiles.h"

namespace game {

// A debug overlay: frame rate, the heap, and which configuration is read.
class MemoryControll : public engine::Component {
public:
    engine::Ref<engine::Label> lbShow;
    bool isShow = true;
    DESCRIBED(MemoryControll, lbShow, isShow)

private:
    void OnFrame() override {
        if (!isShow) return;
        // Moves the average a tenth of the way to the newest unscaled delta, so one slow frame
        // barely shows: from 1/60 s, a single 0.1 s frame gives 0.025 s, which reads as 40 FPS and
        // not 10.
        deltaTime += (engine::TheClock().unscaledDelta - deltaTime) * 0.1f;
        const engine::HeapUse heap = engine::MeasureHeap();
        const GameSettingInitial& settings = GameSettingInitial::Instance();
        lbShow->text = engine::Format(
            "FPS: {0:0}\nTotalAllocatedMemory : {1}mb\nTotalReservedMemory : {2}mb\nTotalUnusedReservedMemory : {3}mb\n"
            "App name: Noctavia\nConfigURL: {4}\nVersionURL: {5}",
            1 / deltaTime, heap.used >> 20, heap.reserved >> 20, (heap.reserved - heap.used) >> 20,
            FileNameOfUrl(settings.configFileURL), FileNameOfUrl(settings.gameVersionFileURL));
    }
    // A nonzero start keeps 1 / deltaTime finite from the first frame.
    float deltaTime = 1 / 60.f;
};

}  // namespace game
