#pragma once
#include "engine/time/Task.h"
#include "game/content/Utils.h"
#include "game/content/telemetry/Activity.h"

namespace game::zrm {

// The two ways of fetching a file that remote configuration chooses between. They differ only in these rules.
struct DownloadPolicy {
    const char *method, *span, *attemptSpan;
    int backupAttempts;                     // the main link gets three
    int firstRetryCount, firstBackupCount;  // what the first attempt on each link is reported as
    bool extendsTimeout;                    // for a transfer that is more than half done
    bool remembersBytes;                    // once a link has sent a byte, its retries may take long to begin
    bool tellsErrorsApart;                  // on the backup link: time-out, full disk, ...
};
inline constexpr DownloadPolicy kDownloaderAsync{
    "Runtime WebClient", "zrm_downloader_webclient", "zrm_webclient_download", 2, 0, 1, false, true, true};
inline constexpr DownloadPolicy kEngineDownloader{"Engine WebRequest",
                                                  "zrm_downloader_enginewebrequest",
                                                  "zrm_enginewebrequest_download",
                                                  3,
                                                  1,
                                                  1,
                                                  true,
                                                  false,
                                                  false};

struct DownloadOrder {
    DownloadPolicy policy;
    std::string link, backupLink;
    std::string path;  // gets its name only when it is whole
    std::string cookie;
    ActivityPtr span;                  // each attempt is a child of it
    const CustomizedStopWatch* clock;  // time-outs do not count time in the background
    std::function<void(float)> onProgress;
};

struct Downloaded {
    ResultCode code = ResultCode::DownloadFailure;
    std::string error;
    std::string link;  // the link that was tried last
    int retryCount = 0;
};

engine::Task<Downloaded> DownloadWithRetryAndBackupLink(DownloadOrder order);

}  // namespace game::zrm
