#include "engine/routine.hpp"
#include "engine/frames.hpp"

namespace engine {

Running Owner::run(Routine routine) {
    detail::Call* first = std::exchange(routine._call, nullptr);
    auto* job = new detail::Job(frames(), first);
    Running running(job);
    first->job = job;
    if (_ended || first->cut) {
        job->stop();
        return running;
    }
    job->bind(*this);
    frames().add(job);
    job->go(frames().frame);
    return running;
}

} // namespace engine
