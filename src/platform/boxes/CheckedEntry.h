#pragma once

// A box that takes whatever is typed, and judges it whole. Enter asks it before moving on; a save asks by reading it.
class CheckedEntry
{
public:
    virtual ~CheckedEntry() = default;

    // Throws a RefusedEntry when what stands in the box cannot be taken
    virtual void CheckEntry() = 0;
};
