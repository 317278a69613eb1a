#pragma once
#include "engine/scene/Entity.h"

namespace game {

class AdLog;

// A page that shows a log file of the data folder, all of it or in blocks, the newest first.
class GMLogFile : public engine::Component {
public:
    static constexpr const char *PATH_LOG_IRONS = "irons_logs.txt", *PATH_LOG_LOADING_TIME = "loading_time_logs.txt";

    std::string file;
    bool inBlocks = false;  // an empty line ends each
    engine::Ref<engine::Entity> item, holder;
    void ButtonCopyLog_OnClick() const;
    DESCRIBED(GMLogFile, file, inBlocks, item, holder, ButtonCopyLog_OnClick)

    static std::vector<std::string> ReadlogFileIrons();
    static std::string ReadlogFileLoadingStep();
    // The first call of a run begins the file anew.
    static void AppendLogFileLoadingStep(const std::string& text);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    engine::Ref<AdLog> currentSelectedLog;
};

}  // namespace game
