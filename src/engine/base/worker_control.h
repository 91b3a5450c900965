#pragma once

/// For tests that must not depend on timing: makes `RunOnWorker` run each job at once, on the calling thread. Real web
/// requests would then hang, so replace the network with `WebRequest::AnswerWith`.
void RunJobsAtOnce();
