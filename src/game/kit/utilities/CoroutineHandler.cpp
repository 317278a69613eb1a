/*
 * Gives code outside of components two ways to run routines: one persistent runner shared through
 * the whole run, and a runner of its own for each delayed call, whose object is destroyed once the
 * action has been called.
 */
#include "game/kit/utilities/CoroutineHandler.h"

#include "engine/scene/World.h"

namespace game {
namespace {

engine::Routine CallLater(CoroutineRunner& runner, std::function<void()> action, float delay) {
    co_await engine::Seconds(delay);
    // The action may be empty; the runner's object goes either way.
    if (action) action();
    engine::Destroy(runner.Owner());
}

}  // namespace

CoroutineRunner& CoroutineHandler::GetStaticCoroutineRunner() {
    static engine::PerRun<engine::Ref<CoroutineRunner>> runner;
    if (!*runner) {
        engine::Entity& object = engine::Create("CoroutineRunner");
        engine::TheWorld().MakePersistent(object);
        *runner = object.Add<CoroutineRunner>();
    }
    return **runner;
}

void CoroutineHandler::CreateCoroutine(std::function<void()> action, float delay) {
    CoroutineRunner& runner = engine::Create("CoroutineRunner").Add<CoroutineRunner>();
    runner.Start(CallLater(runner, std::move(action), delay));
}

}  // namespace game
