#pragma once

/// For tests that must not depend on how long a job takes: from now on `RunOnWorker` runs each job before it returns.
/// Web calls then need `WebRequest::AnswerWith`.
void RunJobsAtOnce();
