# Who builds, and when. Sourced by the scripts that do.

# Whoever plays in somebody else's folder takes the program named as it is.
may_build() {
    [ ! -e "$1" ] || [ -w "$1" ] && return
    echo "Only the owner of this folder can build the newest Ostrevalde, so it starts as it was built last" >&2
    false
}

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
