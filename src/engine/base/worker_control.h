#pragma once

/// Makes `RunOnWorker` run each job before it returns, for tests that must not depend on timing. Tests of web calls
/// must then use `WebRequest::AnswerWith`.
void RunJobsAtOnce();
