#include "engine/host/App.h"

#include "engine/base/PerRun.h"

namespace engine {

App& TheApp() {
    static PerRun<App> app;
    return *app;
}

}  // namespace engine
