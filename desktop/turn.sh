# Who builds, and when. Sourced by the scripts that do.

# Two who build at once, or install what that takes, would write into each other's files. So the second one waits, where the
# system knows how to, until the first one's script has ended or closed handle 9.
take_turn() {
    command -v flock >/dev/null || return 0
    exec 9<"$(dirname "${BASH_SOURCE[0]}")"
    flock -n 9 2>/dev/null
    if [ $? = 1 ]; then
        echo "Waiting until another build of Ostrevalde has ended" >&2
        flock 9
    fi
}
