#pragma once

/// For tests that must not depend on timing: from now on, `RunOnWorker` runs each job before it returns. Web calls then
/// need `WebRequest::AnswerWith`.
void RunJobsAtOnce();
