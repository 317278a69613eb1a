/*
 * Gives operations of the content client one result type, in which the code alone decides between
 * success and failure. Codes below UnknownError are successes, so the numeric order of the enum
 * matters: 1000 passes, while 2000 and 3002 do not.
 */
#pragma once
#include "engine/base/Log.h"
#include "engine/base/types/Type.h"

namespace game {

enum class ResultCode : int {
    Success = 1000,
    UnknownError = 2000,  // from here on all are failures
    ExceptionFlow = 2001,
    InvalidAccessKey = 2002,
    DownloadFailure = 2003,
    TaskIsCanceled = 2004,
    TaskIsFaulted = 2005,
    InvalidUrl = 2006,
    DownloadTimeOut = 2007,
    DownloadFullDisk = 2008,
    DownloadSharingViolation = 2009,
    DownloadFileAlreadyExist = 2010,
    ContentNotFound = 3002,
    HttpResponseError = 3003,
    HttpIsUnauthorized = 3004,
    NullResponseData = 3005,
    SongNotFound = 3006,
    ServerUnknownError = 3007,
};
// The names are repeated here for the type description, so a new code has to be added to both
// lists.
DESCRIBED_ENUM(ResultCode, Success, UnknownError, ExceptionFlow, InvalidAccessKey, DownloadFailure, TaskIsCanceled,
               TaskIsFaulted, InvalidUrl, DownloadTimeOut, DownloadFullDisk, DownloadSharingViolation,
               DownloadFileAlreadyExist, ContentNotFound, HttpResponseError, HttpIsUnauthorized, NullResponseData,
               SongNotFound, ServerUnknownError)

// What every operation of the content client ends with: its data, or a code and a message.
template <class T>
struct SdkResponse {
    // A failing code is only logged here; the object still keeps the data and that code, and
    // IsSuccess gives false.
    SdkResponse(T data, ResultCode code = ResultCode::Success) : Code(code), Data(std::move(data)) {
        if (!IsSuccess()) {
            engine::LogError(
                "Something wrong. This constructor is designed for success response. The statusCode must be lass than "
                "ResultCode.UnknownError(UnknownError)");
        }
    }
    // Data is left to its default constructor, so T needs one, and callers should look at
    // IsSuccess before they read it. A success code with a message is kept too, with a warning.
    SdkResponse(ResultCode code, std::string message) : Code(code), ErrorMessage(std::move(message)) {
        if (IsSuccess()) {
            engine::LogWarning(
                "Something wrong. This constructor is designed for error response. The statusCode must be larger than "
                "ResultCode.UnknownError(UnknownError)");
        }
    }
    bool IsSuccess() const { return Code < ResultCode::UnknownError; }

    ResultCode Code = ResultCode::Success;
    std::string ErrorMessage;
    T Data;
};

}  // namespace game
