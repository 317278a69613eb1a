/*
 * Fetches one file to disk with time limits, retries and a second link.
 * DownloadWithRetryAndBackupLink runs the main link through TryLink and, if that fails, the backup
 * link; TryLink repeats Try, which makes one request and looks at it once a frame. The policy in
 * the order sets the backup's attempts and which limits apply. Each coroutine holds its own copy
 * of the order, so the caller's may go away while they wait, but the clock it points to must stay.
 */
#include "game/content/client/Downloader.h"

#include <cerrno>

#include "engine/web/WebRequest.h"

namespace game::zrm {
namespace {

constexpr int kMainAttempts = 3;
// Seconds.
constexpr double kForFirstByte = 15, kForWholeFile = 45, kExtendAt = 43, kExtended = 67.5;

// The transport ends a refused write with the system's words for it.
ResultCode DiskFault(const std::string& error) {
    constexpr std::pair<int, ResultCode> kFaults[] = {{EEXIST, ResultCode::DownloadFileAlreadyExist},
                                                      {ENOSPC, ResultCode::DownloadFullDisk},
                                                      {EBUSY, ResultCode::DownloadSharingViolation}};
    // The text comes with "Network error: " before it, so only its end is compared. An HTTP status
    // text matches none and ends as DownloadFailure.
    for (const auto& [number, code] : kFaults) {
        if (error.ends_with(std::strerror(number))) return code;
    }
    return ResultCode::DownloadFailure;
}

struct Attempt {
    ResultCode code;
    std::string error;
    bool hadBytes;
};

engine::Task<Attempt> Try(DownloadOrder order, std::string link, ActivityPtr span, bool mayBeginLate) {
    const engine::WebRequestRef request = engine::WebRequest::Get(link);
    request->SetHeader("Cookie", order.cookie);
    request->SaveTo(order.path);
    request->Send();
    const auto report = [&order](float progress) {
        if (order.onProgress) Utils::InvokeCallback([&] { order.onProgress(progress); });
    };

    const double start = order.clock->ElapsedTime();
    double limit = kForWholeFile;
    bool hadBytes = false, isExtensionDecided = !order.policy.extendsTimeout;
    for (; !request->Done(); co_await engine::NextFrame()) {
        const double elapsed = order.clock->ElapsedTime() - start;
        if (request->Received() > 0 && !std::exchange(hadBytes, true)) {
            span->Set("download.ttfb_ms", static_cast<int>(elapsed * 1000));
        }
        // Decided once, in the first frame past 43 s: a transfer at 60 % may run on to 67.5 s,
        // while one at 40 % ends at 45 s even if it passes half in between.
        if (elapsed >= kExtendAt && !std::exchange(isExtensionDecided, true) && request->Progress() > 0.5f) {
            limit = kExtended;
        }
        // Until the first byte the limit is 15 s, unless an earlier attempt on this link had bytes
        // and the policy remembers it.
        if (elapsed >= (hadBytes || mayBeginLate ? limit : kForFirstByte)) {
            request->Abort();
            span->FinishSpan("Download cancel by timeout");
            co_return Attempt{ResultCode::DownloadTimeOut, "Download request is timeout", hadBytes};
        }
        report(request->Progress());
    }
    hadBytes = request->Received() > 0;

    if (request->Succeeded() && request->Status() == 200) {
        report(1);
        span->FinishSpan();
        co_return Attempt{ResultCode::Success, {}, hadBytes};
    }
    // A reply such as 404 is a complete transfer too, so its body may already bear the file's
    // name; left there, it could pass for the download later.
    if (request->Succeeded()) std::remove(order.path.c_str());
    const std::string error = request->NetworkError() ? "Network error: " + request->Error()
                                                      : "Http error: status " + std::to_string(request->Status());
    span->FinishSpan(error);
    co_return Attempt{DiskFault(error), error, hadBytes};
}

engine::Task<Downloaded> TryLink(DownloadOrder order, bool isBackup) {
    const DownloadPolicy& policy = order.policy;
    Downloaded outcome;
    outcome.link = isBackup ? order.backupLink : order.link;
    bool hadBytes = false;
    for (int number = 0; number < (isBackup ? policy.backupAttempts : kMainAttempts); ++number) {
        // With kDownloaderAsync the attempts count as 0, 1, 2 on the main link and 1, 2 on the
        // backup; with kEngineDownloader as 1, 2, 3 on both.
        outcome.retryCount = number + (isBackup ? policy.firstBackupCount : policy.firstRetryCount);
        const ActivityPtr span = order.span->CreateChild(std::string(policy.attemptSpan) + (isBackup ? "_backup" : ""));
        span->Set("download.cdn", Utils::GetCDNInformation(outcome.link))
            .Set("download.retry_time", outcome.retryCount);

        const Attempt attempt = co_await Try(order, outcome.link, span, hadBytes && policy.remembersBytes);
        hadBytes |= attempt.hadBytes;
        outcome.code = attempt.code;
        outcome.error = attempt.error;
        if (attempt.code == ResultCode::Success) {
            ZrmDebug::Log("Download file successfully to path : " + order.path);
            break;
        }
        ZrmDebug::Warning("Download at " + outcome.link + " has encountered an error : " + attempt.error);
        // The precise code survives only on the backup link under tellsErrorsApart; otherwise just
        // the error text does. The break below relies on the numeric order of ResultCode, so the
        // disk codes must stay above DownloadTimeOut.
        if (!isBackup || !policy.tellsErrorsApart) outcome.code = ResultCode::DownloadFailure;
        else if (attempt.code > ResultCode::DownloadTimeOut) break;  // the disk will refuse again
    }
    co_return outcome;
}

}  // namespace

engine::Task<Downloaded> DownloadWithRetryAndBackupLink(DownloadOrder order) {
    ZrmDebug::Log("Start downloading, url: " + order.link + ", filename: " + order.path);
    const Downloaded outcome = co_await TryLink(order, false);
    // Without a backup link the main link's failure is final; otherwise the backup's outcome
    // replaces it whole.
    if (outcome.code == ResultCode::Success || order.backupLink.empty()) co_return outcome;
    ZrmDebug::Log("Retry download on backup link " + order.backupLink + " , reason : " + outcome.error);
    co_return co_await TryLink(order, true);
}

}  // namespace game::zrm
